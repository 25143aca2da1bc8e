import './plan_room.css';

/** The class of a page that keeps the room of the coming plan from the start. */
export const keeps_plan_room = 'keeps_plan_room';

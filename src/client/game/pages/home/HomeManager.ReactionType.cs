/*
 * Names the occasions by which lines are looked up in CharaReactionData. The lookups take the
 * value as an int, and it follows from the position, starting at 0, so a new name in the middle
 * shifts those behind it. The spelling counts too, since tables refer to it: REACTON has to stay
 * as it is.
 */
namespace Paperlight;

public partial class HomeManager
{
    public partial class CharaReactionData
    {
        /// <summary>Occasions to say something. Tables use these names.</summary>
        public enum ReactionType
        {
            PRESENT_REACTON_NORMAL,
            PRESENT_REACTON_FAVORITE,
            PRESENT_REACTON_UNIQUE,
            APPOINTMENT_SET,
            APPOINTMENT_REACTION,
            APPOINTMENT_REACTION_LATE,
            SPOT_REACTION,
            LOGINBONUS_START,
            LOGINBONUS_NEXT,
            SHOP_TOP,
            SHOP_TOP_LIMIT,
            EVENT_EXCHANGE,
            EVENT_EXCHANGE_INTERVAL,
            /// <summary>
            /// The list of voices asks for this one without a card, and for the next one with the
            /// number of the favourite's card.
            /// </summary>
            CHARACTER_TAP,
            CHARACTER_CARD_TAP,
            HOME_TRANSITION,
            CHARACTER_TOP,
            MISSION_TOP,
            EVENTMISSION_TOP,
            CHARASTORY_TOP,
            EVENT_TOP,
            EVENT_TOP_INTERVAL,
            GROW_TOP,
            CHARACTERAWARD_EXCHANGE,
            INVITEFRIENDMISSION_TOP,

            // Touches of a living model.
            PORTRAIT2D_HEAD_CP1,
            PORTRAIT2D_HEAD_CP10,
            PORTRAIT2D_HEAD_CP20,
            PORTRAIT2D_HEAD_CP30,
            /// <summary>
            /// Each part has four steps in a row: head starts at 25, body at 29, arm at 33.
            /// </summary>
            PORTRAIT2D_BODY_CP1,
            PORTRAIT2D_BODY_CP10,
            PORTRAIT2D_BODY_CP20,
            PORTRAIT2D_BODY_CP30,
            PORTRAIT2D_ARM_CP1,
            PORTRAIT2D_ARM_CP10,
            PORTRAIT2D_ARM_CP20,
            PORTRAIT2D_ARM_CP30,

            // The same for the second of a pair.
            PORTRAIT2D_SUB_HEAD_CP1,
            /// <summary>
            /// The second of a pair has only the CP1 step for each part.
            /// </summary>
            PORTRAIT2D_SUB_BODY_CP1,
            PORTRAIT2D_SUB_ARM_CP1,

            /// <summary>The player comes home for the first time of all.</summary>
            HOME_FIRST,
        }
    }
}

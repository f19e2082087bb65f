using Quarn;

namespace Paperlight;

/// <summary>
/// The timed events of models. Their owner carries them out: each class of the stage handles its own kinds and hands the rest to its base.
/// </summary>
public partial class ProceduralEventFormat : ProceduralEventFormatBase
{
    /// <summary>How many tags there are.</summary>
    public const int TagNum = 8;

    /// <summary>Gives events their meaning. It has to come before any of them is initialised.</summary>
    public static void InitializeID()
    {
        SetFormatEnumType(typeof(ID));
        SetTagEnumType(typeof(Tag));
    }

    /// <summary>Data names the kinds; handlers and tables know them by these numbers.</summary>
    public enum ID
    {
        PLAY_EFFECT = 0,
        PLAY_EFFECT_OBJ = 1,
        PLAY_EFFECT2D = 2,
        DELETE_EFFECT = 3,
        DELETE_EFFECT_IMMEDIATE = 4,
        MOVE_TO_TARGET_START = 5,
        MOVE_END = 6,
        ROTATE_TO_TARGET_START = 7,
        ROTATE_ANGLE_START = 8,
        ROTATE_END = 9,
        ROTATE_RESET_TIME = 10,
        APPLY_ROOT_MOTION = 11,
        SET_ANIMATOR_TRIGGER = 12,
        SET_ANIMATOR_BOOL = 13,
        END_DIRECTION = 14,
        SET_END_DIRECTION_OPTION = 15,
        REACTION_TARGET = 16,
        PLAY_SE = 17,
        PLAY_SE_OBJ = 18,
        PLAY_VOICE = 19,
        PLAY_VOICE2 = 20,
        STOP_VOICE2 = 21,
        CHANGE_BGM = 22,
        BGM_VOLUME = 23,
        SET_STAGE_VISIBLE = 24,
        SET_ALPHA = 25,
        SET_ALPHA_FADE = 26,
        SET_MODEL_VISIBLE = 27,
        SET_CHARA_AMBIENT = 28,
        RESET_CHARA_AMBIENT = 29,
        SET_RIM_COLOR = 30,
        RESET_RIM_COLOR = 31,
        SET_STAGE_COLOR = 32,
        TURN_OFF_LENS_FLARE = 33,
        SET_SCREEN_INVERT = 34,
        SET_CHARA_LIGHT = 35,
        RESET_CHARA_LIGHT = 36,
        SET_CHARA_LIGHT_LIMIT = 37,
        PLAY_CAMERA = 38,
        PLAY_CAMERA_SYNC = 39,
        PLAY_CAMERA_SKILLSP = 40,
        SHAKE_CAMERA = 41,
        DISABLE_BASE_EVENT = 42,
        ENABLE_BASE_EVENT = 43,
        CHANGE_SHADER_QUALITY = 44,
        SET_CAMERA_NEAR = 45,
        RESET_CAMERA_NEAR = 46,
        SET_CAMERA_FAR = 47,
        RESET_CAMERA_FAR = 48,
        PLAY_SPECIAL_BG = 49,
        SET_BLOOM = 50,
        RESET_BLOOM = 51,
        SET_MATERIAL_RIM_COLOR = 52,
        ENABLE_DOF = 53,
        SET_DOF_DISTANCE = 54,
        SET_DOF_TARGET = 55,
        RESET_DOF = 56,
        HIDE_NODE = 57,
        RESET_HIDE_NODE = 58,
        SET_HSV = 59,
        DISABLE_FOG = 60,
        SET_FOG_DENSITY = 61,
        RESET_FOG_DENSITY = 62,
        SET_MATERIAL_COLOR = 63,
        SET_MATERIAL_ALPHA = 64,
        DISABLE_RENDERER = 65,
    }

    /// <summary>What must hold for an event to play. Bit n of its flags stands for the tag of value n.</summary>
    public enum Tag
    {
        PlaySelf = 0,
        PlayEnemy = 1,
        PlayStepValid = 2,
        PlayStepInvalid = 3,
        PlaySpecial = 4,
        PlayNotSpecial = 5,
        PlayDefaultCameraValid = 6,
        PlayDefaultCameraInvalid = 7,
    }

    /// <summary>Which of the events that all characters share a character leaves out: the bits of its flags.</summary>
    public enum DisableBaseEvent
    {
        All = 0,
        Camera = 1,
        Sound = 2,
        Light = 3,
        Move = 4,
        Rotate = 5,
    }
}

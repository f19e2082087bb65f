using Skit;

namespace Paperlight;

/// <summary>Where the commands of scripts lead: all of their hooks are set and taken back here.</summary>
public partial class SkitTop
{
    private void ConnectCommands(bool on)
    {
        SkitScripter.CreateSceneObject = on ? CreateSceneObject : null;
        EndCmd.OnEnd = on ? OnEnd : null;
        JumpScriptCmd.OnJump = on ? OnJumpScript : null;

        TalkCmd.OnMessage = on ? OnMessage : null;
        TalkCmd.OnRawMessage = on ? OnRawMessage : null;
        TalkCmd.SwitchUI = on ? SwitchUI : null;
        TalkCmd.ClearUI = on ? ClearUI : null;
        TalkCmd.OnUpdate = on ? OnMessageUpdate : null;
        ChoiceCmd.OnChoices = on ? OnChoices : null;
        ChoiceCmd.WaitChoice = on ? WaitChoice : null;
        UITouchCmd.OnTouch = on ? OnTouch : null;
        UITouchCmd.WaitTouch = on ? WaitTouch : null;

        FocusCmd.SwitchFocus = on ? SwitchFocus : null;
        PlaceCmd.OnPlace = on ? OnPlace : null;
        MoveCmd.GetPlace = on ? GetPlace : null;
        AttachCmd.OnAttach = on ? OnAttach : null;

        StageCmd.GetStage = on ? () => img_Stage : null;
        FadeCmd.GetFader = on ? () => fader : null;
        BgmCmd.OnBeforeBGM = on ? id => beforeBgmID = id : null;
        EffectCmd.OnPlay = on ? OnPlayEffect : null;
        EffectCmd.OnStop = on ? OnStopEffect : null;
        EffectCmd.OnDelete = on ? OnDeleteEffect : null;
        EffectCmd.GetCanvasItem = on ? GetCanvasItem : null;
        MovieCmd.OnMoviePlay = on ? OnMoviePlay : null;
        MovieCmd.OnMovieStop = on ? OnMovieStop : null;
        MovieCmd.WaitMovie = on ? WaitMovie : null;
        HelpCmd.onHelp = on ? OnHelp : null;
        HelpCmd.onUpdate = on ? OnHelpUpdate : null;

        ModalCmd.OnModal = on ? OnModal : null;
        ModalCmd.WaitModal = on ? WaitModal : null;
        ModalCmd.onSetChoice = on ? OnSetChoice : null;
        ModalButtonCmd.OnModal = on ? OnModal : null;
        ModalButtonCmd.WaitModal = on ? WaitModal : null;
        ModalMaskCmd.OnModal = on ? OnModalMask : null;
        ModalMaskCmd.WaitModal = on ? WaitModal : null;
        ModalMaskButtonCmd.OnModal = on ? OnModalMask : null;
        ModalMaskButtonCmd.WaitModal = on ? WaitModal : null;
        ModalCharaTmbCmd.OnModal = on ? OnModalCharaTmb : null;
        ModalCharaTmbCmd.WaitModal = on ? WaitModal : null;
        ModalCharaCpTmbCmd.OnModal = on ? OnModalCharaTmb : null;
        ModalCharaCpTmbCmd.WaitModal = on ? WaitModal : null;
        ModalToggleCmd.OnModal = on ? OnModalToggle : null;
        ModalToggleCmd.WaitModal = on ? WaitModal : null;
        ModalObjectCmd.OnModal = on ? OnModalObject : null;
        ModalObjectCmd.WaitModal = on ? WaitModal : null;
        ModalObjectCmd.OnEndTimer = on ? OnEndModalTimer : null;
        IngameCmd.OnModal = on ? OnModal : null;
        IngameCmd.WaitModal = on ? WaitModal : null;
        IngameCmd.OnFree = on ? EnableInput : null;
        IngameCmd.OnEndInput = on ? OnEndInput : null;
        WaitBusyCmd.onSetChoice = on ? OnSetChoice : null;
    }
}

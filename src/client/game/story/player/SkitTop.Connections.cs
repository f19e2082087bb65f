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
        TalkCmd.OnRawMessage = on ? words.OnRawMessage : null;
        TalkCmd.SwitchUI = on ? SwitchUI : null;
        TalkCmd.ClearUI = on ? ClearUI : null;
        TalkCmd.OnUpdate = on ? OnMessageUpdate : null;
        ChoiceCmd.OnChoices = on ? OnChoices : null;
        ChoiceCmd.WaitChoice = on ? () => guide.IsShown : null;
        UITouchCmd.OnTouch = on ? OnTouch : null;
        UITouchCmd.WaitTouch = on ? WaitTouch : null;

        FocusCmd.SwitchFocus = on ? cast.SwitchFocus : null;
        PlaceCmd.OnPlace = on ? cast.OnPlace : null;
        MoveCmd.GetPlace = on ? cast.GetPlace : null;
        AttachCmd.OnAttach = on ? cast.OnAttach : null;

        StageCmd.GetStage = on ? () => img_Stage : null;
        FadeCmd.GetFader = on ? () => fader : null;
        BgmCmd.OnBeforeBGM = on ? id => beforeBgmID = id : null;
        EffectCmd.OnPlay = on ? effects.OnPlayEffect : null;
        EffectCmd.OnStop = on ? effects.OnStopEffect : null;
        EffectCmd.OnDelete = on ? effects.OnDeleteEffect : null;
        EffectCmd.GetCanvasItem = on ? GetCanvasItem : null;
        MovieCmd.OnMoviePlay = on ? movie.OnMoviePlay : null;
        MovieCmd.OnMovieStop = on ? movie.OnMovieStop : null;
        MovieCmd.WaitMovie = on ? movie.WaitMovie : null;
        HelpCmd.onHelp = on ? tips.OnHelp : null;
        HelpCmd.onUpdate = on ? tips.OnHelpUpdate : null;

        ModalCmd.OnModal = on ? guide.OnModal : null;
        ModalCmd.WaitModal = on ? () => guide.IsShown : null;
        ModalCmd.onSetChoice = on ? guide.OnSetChoice : null;
        ModalButtonCmd.OnModal = on ? guide.OnModal : null;
        ModalButtonCmd.WaitModal = on ? () => guide.IsShown : null;
        ModalMaskCmd.OnModal = on ? guide.OnModalMask : null;
        ModalMaskCmd.WaitModal = on ? () => guide.IsShown : null;
        ModalMaskButtonCmd.OnModal = on ? guide.OnModalMask : null;
        ModalMaskButtonCmd.WaitModal = on ? () => guide.IsShown : null;
        ModalCharaTmbCmd.OnModal = on ? guide.OnModalCharaTmb : null;
        ModalCharaTmbCmd.WaitModal = on ? () => guide.IsShown : null;
        ModalCharaCpTmbCmd.OnModal = on ? guide.OnModalCharaTmb : null;
        ModalCharaCpTmbCmd.WaitModal = on ? () => guide.IsShown : null;
        ModalToggleCmd.OnModal = on ? guide.OnModalToggle : null;
        ModalToggleCmd.WaitModal = on ? () => guide.IsShown : null;
        ModalObjectCmd.OnModal = on ? OnModalObject : null;
        ModalObjectCmd.WaitModal = on ? () => guide.IsShown : null;
        ModalObjectCmd.OnEndTimer = on ? OnEndModalTimer : null;
        IngameCmd.OnModal = on ? guide.OnModal : null;
        IngameCmd.WaitModal = on ? () => guide.IsShown : null;
        IngameCmd.OnFree = on ? EnableInput : null;
        IngameCmd.OnEndInput = on ? OnEndInput : null;
        WaitBusyCmd.onSetChoice = on ? guide.OnSetChoice : null;
    }
}

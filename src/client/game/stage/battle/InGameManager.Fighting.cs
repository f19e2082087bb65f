using System;
using System.Numerics;

namespace Paperlight;

/// <summary>What a battle would do if it were fought. Characters and stories ask for it all the same; callbacks are never called.</summary>
public partial class InGameManager
{
    public static void SituationBattle(int id) { }

    public void ConnectToActionSv(object? room, Action? cb) { }

    public void CloseNetwork() { }

    public void Leave(Action? cb) { }

    public void Abort() { }

    public void Pause(bool b) { }

    public void Slow(bool b) { }

    public void OnEndGame() { }

    public void PlayBGM() { }

    public void SetActionModelVisible(ProceduralEventFormat.SetModelVisible_Type type, bool visible, CharacterObject? character) { }

    public void ReactionTarget(CharacterObject character) { }

    public void SwitchCharacterObjectSheder(bool outline, bool zShift) { }

    public void ResetCharacterObjectSheder() { }

    /// <summary>All fields of the board lie in the middle of the stage.</summary>
    public Vector3 GetCellPosition(bool is_world, bool is_self, int x, int y, float height) => Vector3.Zero;

    public string? GetPresetCameraName_Self(CharacterObject character) => null;

    public string? GetPresetCameraName_MemberSelf(CharacterObject character) => null;

    public string? GetPresetCameraName_Target(CharacterObject character) => null;
}

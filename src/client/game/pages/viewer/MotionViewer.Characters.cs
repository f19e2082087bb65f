using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>Who stands on the stage: the player's card, which may have two characters, and an opponent.</summary>
public partial class MotionViewer
{
    private const int playerSide = 0;
    private const int enemySide = 1;
    private const string NoSpecial = "none";
    private const string ComingEffect = "ef_com_coming_01";

    private static readonly MotionType[] motionsOfOne =
        [MotionType.Attack, MotionType.Entry, MotionType.Win, MotionType.Skill, MotionType.Special];

    private static readonly MotionType[] motionsOfTwo =
        [MotionType.Attack, MotionType.Entry, MotionType.Win, MotionType.Skill1, MotionType.Skill2, MotionType.SpecialShort,
            MotionType.SpecialLong];

    public CharacterInfo mainCharaInfo => cast[playerSide][0];

    public CharacterInfo enemyCharaInfo => cast[enemySide][0];

    /// <summary>Nothing happens for the card that is shown; one that does not exist ends the choice.</summary>
    public void _LoadCard(int cardId)
    {
        if (selectCardItem?.key == cardId)
            return;
        selectCardItem = BattleCardContainer.instance.Get(cardId);
        if (selectCardItem is not { } card)
            return;
        txt_CharacterName.Content = card.name();
        txt_CharacterSecondName.Content = Utility.Text("card_name", 2, card.second_name);
        string special = SkillContainer.instance.GetSkillSpName(card.skillid2) ?? NoSpecial;
        _LoadCharacter(playerSide, 0, card.modelid, card.animid, card.eventid, card.spEventid, special);
        if (card.isCombinationChara)
            _LoadCharacter(playerSide, 1, card.subModelid, card.subAnimid, card.subEventid, card.subSpEventId, special);
        else
            DeleteCharacter(playerSide, 1);
        motionTypes.Clear();
        motionTypes.AddArray(card.isCombinationChara ? motionsOfTwo : motionsOfOne);
        lst_Character.UpdateAllItem(false);
        lst_Motion.Initialize(motionTypes.Count);
    }

    public void _LoadEnemy(int enemyId)
    {
        if (BattleCardContainer.instance.Get(enemyId) is { } card)
            _LoadCharacter(enemySide, 0, card.modelid, card.animid, card.eventid, card.spEventid, NoSpecial);
    }

    /// <summary>
    /// Takes the place of who stood there, where the stage shows meanwhile that somebody comes. What has no number is numbered like what
    /// comes before it.
    /// </summary>
    public void _LoadCharacter(int side, int charaNo, int modelId, int animId, int eventId, int spEventId, string spType)
    {
        var info = cast[side][charaNo];
        DeleteCharacter(side, charaNo);
        info.spType = spType == NoSpecial ? "" : spType;
        info.modelId = modelId;
        info.animId = animId > 0 ? animId : modelId;
        info.eventId = eventId > 0 ? eventId : info.animId;
        info.spEventId = spEventId > 0 ? spEventId : info.eventId;
        Busy();
        info.character = StageObjectManager.instance.CreateInGameCharacter(
            $"InGameCharacter:{modelId}", info.modelId, info.animId, info.eventId, info.eventId, info.spType, side == playerSide,
            viewerTransform,
            loaded => OnLoaded(side, charaNo, loaded), false);
        if (charaNo == 0)
            info.coming = EffectManager.instance.PlayOneShot(Cast.GetPlace(side), ComingEffect);
    }

    public void DeleteCharacter(int side, int charaNo)
    {
        // Who is sent away before they are there never says that they have come.
        if (cast[side][charaNo].character.Alive is { loader.isLoading: true })
            Unbusy();
        cast.Delete(side, charaNo);
    }

    public void DeleteCharacter()
    {
        for (int side = playerSide; side <= enemySide; side++)
        {
            DeleteCharacter(side, 0);
            DeleteCharacter(side, 1);
        }
    }

    /// <summary>The player's side looks into the stage, the other one at the audience.</summary>
    public void SetCharacterPosition(int side, int no) => cast.PutInPlace(side, no);

    public void AdjustCharaPosition(int side)
    {
        SetCharacterPosition(side, 0);
        SetCharacterPosition(side, 1);
    }

    /// <summary>Tells the camera how much room everyone takes.</summary>
    public void ResetCameraModelSize()
    {
        if (InGameCameraManager.instance.Alive is not { } camera)
            return;
        camera.ClearModelSize();
        for (int side = playerSide; side <= enemySide; side++)
        {
            if (cast[side][0].character.Alive is { } character)
                camera.modelSizeArray[side, 2] = (CameraSize)character.GetCameraSize();
        }
    }

    private void OnLoaded(int side, int charaNo, InGameCharacterLoader loaded)
    {
        var info = cast[side][charaNo];

        // Somebody else may have been called meanwhile.
        if (info.character.Alive is not { } character || character.loader != loaded)
            return;
        Unbusy();
        if (loaded.model == null)
        {
            DeleteCharacter(side, charaNo);
            return;
        }

        info.EndComing();
        info.offset = new Vector2(battleSettings.charaPosition.collaboXOffset, battleSettings.charaPosition.collaboZOffset);
        var (first, second) = (cast[side][0].character, cast[side][1].character);
        if (first != null)
            first.isSub = false;
        if (second != null)
            (second.isSub, second.mainChara) = (true, first);
        ResetCamera();
        AdjustCharaPosition(side);
        character.SetActionStartTransform(character._position, character._rotation);
        if (side != playerSide)
            return;
        Busy();
        StartRoutine(character.DoReloadSpMotion(
            info.spEventId, SkillContainer.instance.GetSkillSpName(selectCardItem?.skillid2 ?? 0) ?? "", false, Unbusy));
    }

    /// <summary>A place on the stage, and of what files the one who has it is made.</summary>
    public sealed class CharacterInfo
    {
        public InGameCharacterObject? character;
        public int modelId;
        public int animId;
        public int eventId;
        public int spEventId;

        /// <summary>The special skill that it has; empty without one.</summary>
        public string spType = "";

        /// <summary>Of the second character from the first, to the side and to the back.</summary>
        public Vector2 offset;

        /// <summary>Shows that somebody is on the way here.</summary>
        public EffectCtrl? coming;

        public void EndComing()
        {
            if (coming != null)
                coming.Stop();
            coming = null;
        }
    }
}

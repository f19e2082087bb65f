/*
 * Holds the characters on the viewer's stage, two places on each of two sides, and does what
 * concerns their places and whether they are seen. The page fills the places itself through the
 * indexer and calls PutInPlace once a model has loaded. Two kinds of change are remembered here to
 * be ended later: PutBack works through what PutElsewhere recorded, and ShowEveryone ends what
 * SetVisible hid.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;
using static Paperlight.ProceduralEventFormat;

namespace Paperlight;

public partial class MotionViewer
{
    /// <summary>Who stands where, and who is seen.</summary>
    private sealed class Cast
    {
        /// <summary>By side, then by number: the first and the second character of a card.</summary>
        private readonly CharacterInfo[][] characterInfos = [[new(), new()], [new(), new()]];

        private readonly List<ChangeTransformCharacterInfo> changeTransformCharacters = new();

        /// <summary>Somebody may be hidden.</summary>
        private bool isChangeModelVisible;

        internal CharacterInfo[] this[int side] => characterInfos[side];

        /// <summary>
        /// The sides face each other across the origin: with a frontDistance of 2 the player's side
        /// stands at z = -2 and the enemy's at z = 2.
        /// </summary>
        internal static Vector3 GetPlace(int side) =>
            Vector3.UnitZ * (side == playerSide ? -1f : 1f) * battleSettings.charaPosition.frontDistance;

        internal void ForEach(Action<InGameCharacterObject> act)
        {
            ForEachOf(playerSide, act);
            ForEachOf(enemySide, act);
        }

        internal void ForEachOf(int side, Action<InGameCharacterObject> act)
        {
            foreach (var info in characterInfos[side])
            {
                // Empty places are passed over, so the action needs no check for null.
                if (info.character.Alive is { } character)
                    act(character);
            }
        }

        internal InGameCharacterObject? GetPartner(InGameCharacterObject? chara)
        {
            foreach (var side in characterInfos)
            {
                // Without the check for null, a missing character would match the first empty
                // place and be given a partner. With two places to a side, 1 - place turns 0 into
                // 1 and 1 into 0.
                int place = chara == null ? -1 : Array.FindIndex(side, info => info.character == chara);
                if (place >= 0)
                    return side[1 - place].character;
            }

            return null;
        }

        /// <summary>
        /// Leaves the page's busy state alone; the page's DeleteCharacter settles that first, while
        /// the loader can still be asked.
        /// </summary>
        internal void Delete(int side, int no)
        {
            var info = characterInfos[side][no];
            if (info.character != null)
                info.character.DestroySelf();
            info.character = null;
            info.EndComing();
        }

        internal void PutInPlace(int side, int no)
        {
            var info = characterInfos[side][no];
            if (info.character.Alive is not { } character)
                return;
            var place = GetPlace(side);
            character._position = place;
            character._rotation = Euler.ToRotation(0f, side == playerSide ? 0f : -180f, 0f);
            // The second character starts from the same place as the first and is moved by the
            // offset, whose Y is used as depth (z), not as height.
            if (no > 0)
                character.SetSubCharacterPosition(place, new Vector3(info.offset.X, 0f, info.offset.Y));
        }

        internal void PutElsewhere(InGameCharacterObject chara, Vector3 position, Quaternion rotation)
        {
            // Recorded before Put, which overwrites these very values. What is kept is where the
            // action started, not where the motion has carried the character by now.
            changeTransformCharacters.Add(new ChangeTransformCharacterInfo(chara, chara.actionStartPosition, chara.actionStartRotation));
            Put(chara, position, rotation);
        }

        internal void PutBack()
        {
            foreach (var (character, position, rotation) in changeTransformCharacters)
            {
                // Delete takes nothing out of this list, so an entry may name a character that has
                // been destroyed since.
                if (character != null)
                    Put(character, position, rotation);
            }

            changeTransformCharacters.Clear();
        }

        internal void SetVisible(SetModelVisible_Type type, bool visible, InGameCharacterObject? owner)
        {
            isChangeModelVisible = true;
            switch (type)
            {
                case SetModelVisible_Type.Self:
                    SetVisible(owner, visible);
                    break;
                case SetModelVisible_Type.SubChara:
                    SetVisible(GetPartner(owner), visible);
                    break;
                case SetModelVisible_Type.All:
                    SetSideVisible(playerSide, visible, owner);
                    SetSideVisible(enemySide, visible, owner);
                    break;
                // The condition holds for both types: without an owner there is no telling whose
                // side is meant.
                case SetModelVisible_Type.MemberSelf or SetModelVisible_Type.MemberOther when owner == null:
                    break;
                case SetModelVisible_Type.Target or SetModelVisible_Type.MemberSelf or SetModelVisible_Type.MemberOther:
                    bool isMain = owner != null && owner == characterInfos[playerSide][0].character;
                    // For the player's first character, MemberSelf compares true with true and
                    // gives the player's side, while Target and MemberOther give the enemy's. For
                    // an owner on the enemy's side it is the other way round. Target without an
                    // owner gives the player's side.
                    SetSideVisible(isMain == (type == SetModelVisible_Type.MemberSelf) ? playerSide : enemySide, visible, owner);
                    break;
            }
        }

        internal void ShowEveryone()
        {
            // Passes no owner, since SetSideVisible would leave out the owner's side.
            if (isChangeModelVisible)
                SetVisible(SetModelVisible_Type.All, true, null);
            isChangeModelVisible = false;
        }

        private static void Put(InGameCharacterObject character, Vector3 position, Quaternion rotation)
        {
            // The start of the action moves along with the character, because PutElsewhere reads
            // it as the place to come back to.
            character.SetActionStartTransform(position, rotation);
            (character._position, character._rotation) = (position, rotation);
        }

        private static void SetVisible(InGameCharacterObject? chara, bool visible)
        {
            if (chara == null)
                return;
            // Only the Action flag is switched; the other flags stay as they are.
            if (visible)
                chara.DisableRendererOffFlag((int)StageObject.RendererOffFlag.Action);
            else
                chara.EnableRendererOffFlag((int)StageObject.RendererOffFlag.Action);
        }

        private void SetSideVisible(int side, bool visible, InGameCharacterObject? owner)
        {
            // A side that has the owner in either place is left as it is, so All with an owner
            // changes only the opposite side.
            if (owner == null || !Array.Exists(characterInfos[side], info => info.character == owner))
                ForEachOf(side, character => SetVisible(character, visible));
        }

        /// <summary>Where somebody stood who was put elsewhere.</summary>
        private readonly record struct ChangeTransformCharacterInfo(
            InGameCharacterObject character, Vector3 beforePos, Quaternion beforeRot);
    }
}

/*
 * Holds the state of one animated part of the face and writes it to that part's material as a
 * texture scale and offset. Initialize picks the material, the setters record table, cell, stretch
 * and shift and mark the state dirty when one of them differs, and Apply turns it all into one
 * SetTextureFrame call. SetInfo ends in Apply but SetFaceTypeIndex does not, so the table has to
 * be chosen first for both to show together. The mouth and eye subclasses supply the cell sizes
 * and corners.
 */
using System;
using System.Collections.Generic;
using System.Numerics;
using Engine;

namespace Paperlight;

public partial class FaceAnimation
{
    /// <summary>Which cell of its sheet a part of the face shows, and how. The material is touched only when that changes.</summary>
    public abstract class AnimationInfo(string rendererName, string materialNameEnd, Vector2[] offsetSize, Vector2[,] offsetArray)
    {
        public const int DefaultIndex = 1;

        /// <summary>Rates and offsets that differ by less are the same.</summary>
        private const float SmallestChange = 9.9999994e-11f;

        public static readonly Vector2 DefaultUVRate = Vector2.One;
        public static readonly Vector2 DefaultUVOffset = Vector2.Zero;

        private int faceTypeIndex;
        private Material? targetMaterial;
        /// <summary>
        /// Starts true so that the first Apply with a material writes, even if cell, rate and
        /// offset still have their defaults.
        /// </summary>
        private bool isDirty = true;

        /// <summary>Counted from 1.</summary>
        public int index { get; private set; } = DefaultIndex;

        public Vector2 uvRate { get; private set; } = DefaultUVRate;

        public Vector2 uvOffset { get; private set; } = DefaultUVOffset;

        /// <summary>Finds the part's material by the ends of its name and of its renderer's.</summary>
        public void Initialize(List<Renderer> renderers)
        {
            // Forgotten first, so that a model without a match gets no writes instead of the
            // previous model's material being written to.
            targetMaterial = null;
            isDirty = true;
            foreach (var renderer in renderers)
            {
                if (!renderer.Name.EndsWith(rendererName, StringComparison.Ordinal))
                    continue;
                // The index found in SharedMaterials is used on Materials, so both must have the
                // same order. A renderer with a fitting name but no fitting material does not end
                // the search.
                int found = Array.FindIndex(renderer.SharedMaterials, IsMeant);
                if (found < 0)
                    continue;
                targetMaterial = renderer.Materials[found];
                return;
            }
        }

        /// <summary>Chooses the table of cells.</summary>
        public void SetFaceTypeIndex(int face_type)
        {
            // The |= keeps an earlier change that is still waiting to be shown; a plain assignment
            // would drop it when the same type is set again.
            isDirty |= faceTypeIndex != face_type;
            faceTypeIndex = face_type;
        }

        public void SetInfo(int _index) => SetInfo(_index, DefaultUVRate.X, DefaultUVRate.Y, DefaultUVOffset.X, DefaultUVOffset.Y);

        /// <summary>Cell 0 and below leave the cell as it is.</summary>
        public void SetInfo(int _index, float rate_x, float rate_y, float offset_x, float offset_y)
        {
            if (_index > 0 && _index != index)
            {
                index = _index;
                isDirty = true;
            }

            uvRate = Choose(uvRate, new Vector2(rate_x, rate_y));
            uvOffset = Choose(uvOffset, new Vector2(offset_x, offset_y));
            Apply();
        }

        /// <summary>Shows what has changed. A cell that the table does not have is not shown.</summary>
        public void Apply()
        {
            if (targetMaterial == null || !isDirty)
                return;
            // Cleared before the range check, so a cell outside the table is tried once and the
            // material keeps its last frame until something changes again. Without a material the
            // flag stays set.
            isDirty = false;
            int cell = index - 1;
            if (cell < 0 || cell >= offsetArray.GetLength(1))
                return;
            // A type without a table falls back to the first, such as the -1 that "face_type_0"
            // yields. Only offsetSize is checked here, so offsetArray needs a row for each of its
            // entries.
            int type = faceTypeIndex < 0 || faceTypeIndex >= offsetSize.Length ? 0 : faceTypeIndex;
            // Mouth, first table, cell 2, both rates 2, no offset: size (0.25, 0.125) and corner
            // (0.25, 1) give X = -0.125 + 0.25 = 0.125 and Y = (0.0625 - 0.5) + 1 = 0.5625. At
            // rate 1 the size drops out, leaving the corner with uvOffset.X added and uvOffset.Y
            // subtracted.
            var (size, corner) = (offsetSize[type], offsetArray[type, cell]);

            // Stretched about the middle of the cell.
            var offset = new Vector2(
                uvOffset.X - size.X / 2f * (uvRate.X - 1f) + corner.X,
                (size.Y / 2f - 0.5f) * (uvRate.Y - 1f) - uvOffset.Y + corner.Y);
            targetMaterial.SetTextureFrame("_MainTex", uvRate, offset);
        }

        private Vector2 Choose(Vector2 old, Vector2 wanted)
        {
            // The limit is held against the squared distance, so changes shorter than about
            // 0.00001 are ignored. Returning the old value lets slow drift add up until it passes
            // the limit.
            if (Vector2.DistanceSquared(old, wanted) < SmallestChange)
                return old;
            isDirty = true;
            return wanted;
        }

        /// <summary>What stands behind a blank tells that it is a copy.</summary>
        private bool IsMeant(Material? material)
        {
            if (material == null)
                return false;
            var name = material.Name.AsSpan();
            // "a_Mouth (Instance)" is tested as "a_Mouth", which fits the ending "mouth" because
            // case is ignored.
            int blank = name.IndexOf(' ');
            return (blank < 0 ? name : name[..blank]).EndsWith(materialNameEnd, StringComparison.OrdinalIgnoreCase);
        }
    }

    public sealed class MouthAnimationInfo(string rendererName, string materialNameEnd)
        : AnimationInfo(rendererName, materialNameEnd, DefOffsetSize, DefOffsetArray)
    {
        private static readonly Vector2[] DefOffsetSize = [new(0.25f, 0.125f), new(0.5f, 0.25f)];

        /// <summary>
        /// One row per face type, one column per cell. The first row runs four to a line, so cell 6
        /// is (0.25, 0.875); the second places cells 1, 8 and 9, and its other columns hold (0, 0),
        /// which Apply uses like any corner.
        /// </summary>
        private static readonly Vector2[,] DefOffsetArray =
        {
            {
                new(0f, 1f), new(0.25f, 1f), new(0.5f, 1f), new(0.75f, 1f),
                new(0f, 0.875f), new(0.25f, 0.875f), new(0.5f, 0.875f), new(0.75f, 0.875f),
                new(0f, 0.75f), new(0.25f, 0.75f), new(0.5f, 0.75f), new(0.75f, 0.75f),
                new(0f, 0.625f), new(0.25f, 0.625f), new(0.5f, 0.625f), new(0.75f, 0.625f),
            },
            {
                new(0f, 1f), default, default, default, default, default, default, new(0.5f, 0.75f),
                new(0f, 0.75f), default, default, default, default, default, default, default,
            },
        };
    }

    public sealed class EyeAnimationInfo(string rendererName, string materialNameEnd)
        : AnimationInfo(rendererName, materialNameEnd, DefOffsetSize, DefOffsetArray)
    {
        private static readonly Vector2[] DefOffsetSize = [new(0.25f, 0.125f), new(0.5f, 0.25f)];

        /// <summary>
        /// The first row runs three to a line up to cell 12, and cells 13 and 14 take the fourth
        /// column of the sheet. The second row places cells 1, 7 and 14.
        /// </summary>
        private static readonly Vector2[,] DefOffsetArray =
        {
            {
                new(0f, 1f), new(0.25f, 1f), new(0.5f, 1f),
                new(0f, 0.875f), new(0.25f, 0.875f), new(0.5f, 0.875f),
                new(0f, 0.75f), new(0.25f, 0.75f), new(0.5f, 0.75f),
                new(0f, 0.625f), new(0.25f, 0.625f), new(0.5f, 0.625f),
                new(0.75f, 1f), new(0.75f, 0.875f), default, default,
            },
            {
                new(0f, 1f), default, default, default, default, default, new(0f, 0.75f), default,
                default, default, default, default, default, new(0.5f, 1f), default, default,
            },
        };
    }
}

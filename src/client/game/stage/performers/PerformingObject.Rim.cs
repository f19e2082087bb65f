/*
 * Colours the edges of its owner through three shader properties, each with a tween of its own.
 * Set and Reset both lead to Blend, which writes the goal at once or plays the tweens, and Update
 * then has to move them on. Values for all materials go into the owner's property block, those for
 * one name into the materials found by it. TakeDefault must have run before Reset, which returns
 * to what it stored.
 */
using System;
using System.Linq;
using System.Numerics;
using Engine;
using Quarn;

namespace Paperlight;

public abstract partial class PerformingObject
{
    /// <summary>The light on its edges.</summary>
    private sealed class Rim(PerformingObject owner)
    {
        private static readonly PropertyName shaderPropertyIDRimColor = "_RimColor";
        private static readonly PropertyName shaderPropertyIDRimScale = "_RimScale";
        private static readonly PropertyName shaderPropertyIDRimOffset = "_RimOffset";

        private readonly Tween rimColorTween = new(Tween.ValueType.Clamp01_4);
        private readonly Tween rimScaleTween = new(Tween.ValueType.Float);
        private readonly Tween rimOffsetTween = new(Tween.ValueType.Float);

        /// <summary>
        /// True from Set to the next Reset. SetColor, SetScale and SetOffset leave it alone, so
        /// Reset does not act on their account.
        /// </summary>
        private bool enableRimColor;

        /// <summary>Whose rim was changed; empty for all materials.</summary>
        private string rimSetMaterialName = "";

        /// <summary>How the edges came.</summary>
        private RimData defaultRimData;

        /// <summary>
        /// Reads the materials and passes over the property block. Named changes are written into
        /// materials, so it has to come before them to catch the edges as they came.
        /// </summary>
        internal void TakeDefault() => defaultRimData = Get(true, "");

        internal void Set(RimData rim, float time, string material)
        {
            (enableRimColor, rimSetMaterialName) = (true, material);
            Blend(Get(false, ""), rim, time, material);
        }

        internal void Reset(float time)
        {
            if (!enableRimColor)
                return;
            // Kept aside because the field is emptied before Blend needs the name.
            string material = rimSetMaterialName;
            (enableRimColor, rimSetMaterialName) = (false, "");
            Blend(Get(false, material), defaultRimData, time, material);
        }

        internal void Update()
        {
            rimColorTween.Update();
            rimScaleTween.Update();
            rimOffsetTween.Update();
        }

        internal void SetColor(Color color, string material) => SetProperty(shaderPropertyIDRimColor, color.ToVector(), material);

        /// <summary>
        /// A single number travels in x with zeros behind it, so that all three properties share
        /// SetProperty.
        /// </summary>
        internal void SetScale(float scale, string material) =>
            SetProperty(shaderPropertyIDRimScale, new Vector4(scale, 0f, 0f, 0f), material);

        internal void SetOffset(float offset, string material) =>
            SetProperty(shaderPropertyIDRimOffset, new Vector4(offset, 0f, 0f, 0f), material);

        /// <summary>
        /// For all materials the property block answers first, once it holds a rim colour; scale
        /// and offset are then read from it too. Otherwise the first material with a rim colour
        /// counts, of the given name if there is one. Where none is found the result is all zeros.
        /// </summary>
        internal RimData Get(bool isDefault, string name)
        {
            if (!isDefault && name.Length == 0 && owner.propertyBlock is { } common && common.Has(shaderPropertyIDRimColor))
                return new RimData(
                    common.GetColor(shaderPropertyIDRimColor), common.GetFloat(shaderPropertyIDRimScale),
                    common.GetFloat(shaderPropertyIDRimOffset));
            var found = owner._renderers.Where(static renderer => renderer != null).SelectMany(static renderer => renderer.SharedMaterials)
                .FirstOrDefault(material => material != null && material.Has(shaderPropertyIDRimColor)
                    && (name.Length == 0 || IsCalled(material, name)));
            return found == null
                ? default
                : new RimData(found.GetColor(shaderPropertyIDRimColor), found.GetFloat(shaderPropertyIDRimScale),
                    found.GetFloat(shaderPropertyIDRimOffset));
        }

        private void Blend(RimData from, RimData to, float time, string material)
        {
            // An earlier blend has to end first, or its next step would write over the new values.
            rimColorTween.Stop();
            rimScaleTween.Stop();
            rimOffsetTween.Stop();
            if (time <= 0f)
            {
                SetColor(to.color, material);
                SetScale(to.scale, material);
                SetOffset(to.offset, material);
                return;
            }

            // Each tween works on four numbers; for scale and offset only x is read back.
            Play(rimColorTween, from.color, to.color, value => SetColor(value, material));
            Play(rimScaleTween, from.scale, to.scale, value => SetScale(value.x, material));
            Play(rimOffsetTween, from.offset, to.offset, value => SetOffset(value.x, material));

            // One callback writes the goal itself and the other the present value of the tween,
            // both to the material name this blend was given.
            void Play(Tween tween, Float4 start, Float4 end, Action<Float4> show) =>
                tween.Play(start, end, time, 0f, null, () => show(end), () => show(tween.value));
        }

        /// <summary>Of all its materials, or of those of that name and those of its effects.</summary>
        private void SetProperty(PropertyName property, Vector4 value, string material)
        {
            if (material.Length > 0)
            {
                SetPropertyOf(material, property, value);
                return;
            }

            // The block only holds the value; the call after it hands the change on. Without a
            // block nothing is stored.
            owner.propertyBlock?.SetVector(property, value);
            owner.UpdateMaterialProperty();
        }

        /// <summary>On its own, so that a change of all materials makes no closure.</summary>
        private void SetPropertyOf(string material, PropertyName property, Vector4 value)
        {
            // The same change goes to the model's materials and to those of its effects, which the
            // property block path does not search.
            owner.FindMaterial(material, Change);
            owner.FindEffectMaterial(material, Change);

            void Change(Material found) => found.SetVector(property, value);
        }
    }
}

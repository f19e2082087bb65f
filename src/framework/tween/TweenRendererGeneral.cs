/*
 * Chooses once, at creation, how the animated value reaches the material. The property type
 * decides both the kind of value and the Material setter, and SetWriter gets the two together.
 * Name and type must be set before OnCreated, because later changes are not read here.
 */
using System;
using Engine;

namespace Quarn;

/// <summary>Moves any value of a renderer's own material.</summary>
public class TweenRendererGeneral() : TweenComponentBase(TweenAction.ActionType._Renderer, default, default)
{
    public PropertyType propertyType;
    public string propertyName = "";

    public enum PropertyType
    {
        Float = 0,
        Vector = 1,
        Color = 2,
    }

    /// <summary>The name's number, looked up once.</summary>
    protected PropertyName propertyID { get; private set; }

    protected override void OnCreated()
    {
        // The writers read propertyID each time they run, so it is set before one is handed over.
        propertyID = propertyName;
        switch (propertyType)
        {
            case PropertyType.Float:
                Write(Tween.ValueType.Float, (material, action) => material.SetFloat(propertyID, action.value));
                break;
            case PropertyType.Vector:
                Write(Tween.ValueType.Vector4, (material, action) => material.SetVector(propertyID, action.value));
                break;
            case PropertyType.Color:
                Write(Tween.ValueType.Clamp01_4, (material, action) => material.SetColor(propertyID, action.value));
                break;
        }
    }

    private void Write(Tween.ValueType kind, Action<Material, TweenAction> write) => SetWriter(kind, TweenAction.WriteTo(write));
}

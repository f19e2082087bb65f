using System;
using System.Collections.Generic;
using Engine;
using Quarn;

namespace Paperlight;

/// <summary>What the model of a performer says about itself: how large it is, what shines on it, and where it can be hit.</summary>
public abstract class ModelSetting : Component
{
    public LinkEffectSettings[] linkEffectSettings = [];

    /// <summary>Where hits are seen; empty for the usual place.</summary>
    public string hitEffectNodeName = "";

    public StageGroundSettings.CharaLightLimitSettings charaLightLimitSettings = new();

    /// <summary>The limits of the light on it while it cheers.</summary>
    public StageGroundSettings.CharaLightLimitSettings charaLightLimitWinSettings = new();

    public float defaultModelScale = 1f;

    /// <summary>By how much life is left; the first that is not below it counts.</summary>
    public ModelScaleInfo[] modelScaleInfos = [];

    public SceneObject? modelScaleChangeEffect;
    public string modelScaleChangeEffectNodeName = "";

    /// <summary>What always shines on it. Null until it is initialized.</summary>
    public List<SceneObject>? effectList { get; private set; }

    /// <summary>The size of its shadow, from 0 on.</summary>
    public abstract int shadowIndex { get; }

    /// <summary>Runs by itself as the model is made; nothing happens the second time.</summary>
    public void Initialize()
    {
        if (effectList is not null)
            return;
        effectList = new();
        foreach (var link in linkEffectSettings)
        {
            if (link.linkEffect != null)
                effectList.Add(Instantiate(link.linkEffect, link.linkNode != null ? link.linkNode : Transform));
        }

        OnInitialized();
    }

    public float GetModelScale(float nowHpRate) =>
        Array.Find(modelScaleInfos, info => nowHpRate <= info.hpRate)?.scale ?? defaultModelScale;

    protected override void OnCreated() => Initialize();

    protected virtual void OnInitialized()
    {
    }

    /// <summary>An effect on a node of the model; without a node it is on the model itself.</summary>
    [Authored]
    public class LinkEffectSettings
    {
        public SceneObject? linkEffect;
        public Transform? linkNode;
    }

    [Authored]
    public class ModelScaleInfo
    {
        public float scale = 1f;
        public float hpRate = 1f;
    }
}

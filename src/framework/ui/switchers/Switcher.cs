using System;
using Engine;

namespace Quarn;

/// <summary>Gives a widget one of several looks. With two of them it is a toggle: 0 is off, 1 is on.</summary>
public class Switcher : Component
{
    /// <summary>Takes the colour of the look and, if it is an image, its sprite.</summary>
    public Graphic? graphic;

    public ButtonEx? button;
    public SwitcherGroup? group;

    /// <summary>The looks by index.</summary>
    public Data[] datas = [];

    [Authored("currentIndex")]
    private int m_CurrentIndex;

    public int currentIndex
    {
        get => m_CurrentIndex;
        set => SetCurrentIndex(value, true, false);
    }

    public bool IsOn
    {
        get => m_CurrentIndex != 0;
        set => currentIndex = value ? 1 : 0;
    }

    /// <param name="index">The look.</param>
    /// <param name="enable_group">Lets the group decide whether this switcher is on, which also switches another one off.</param>
    /// <param name="force_update">Also if it is the present look.</param>
    public void SetCurrentIndex(int index, bool enable_group, bool force_update)
    {
        if (index == m_CurrentIndex && !force_update)
            return;
        if (enable_group && group != null)
        {
            if (index == 1)
            {
                group.activeSwitcher = this;
                return;
            }

            if (index == 0 && group.activeSwitcher == this)
            {
                group.activeSwitcher = null;
                return;
            }
        }

        m_CurrentIndex = index;
        if (IsActiveAndEnabled)
            UpdateSwitching();
    }

    public void Switch() => IsOn = !IsOn;

    /// <summary>Shows the present look.</summary>
    public void UpdateSwitching()
    {
        for (int i = 0; i < datas.Length; i++)
        {
            if (datas[i].activateObject is { } shown)
                shown.SetActive(i == m_CurrentIndex);
        }

        if ((uint)m_CurrentIndex >= (uint)datas.Length)
            return;
        var look = datas[m_CurrentIndex];
        if (graphic is Image image)
            image.Sprite = look.sprite;
        if (graphic != null)
            graphic.Color = look.color;
        if (button != null)
            button.Interactable = look.interactable;
    }

    protected override void OnEnabled() => UpdateSwitching();

    [Authored]
    public class Data
    {
        public Sprite? sprite;
        public Color color = Color.White;
        public bool interactable = true;

        /// <summary>Seen only in this look.</summary>
        public SceneObject? activateObject;
    }
}

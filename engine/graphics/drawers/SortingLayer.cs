namespace Tideward.Engine.Graphics;

/// <summary>Decides first which of two drawers is in front. Listed from back to front.</summary>
public enum SortingLayer
{
    Backdrop = -1,
    Scene,

    /// <summary>Bars, numbers and markers that stand in the scene but above all of it.</summary>
    Overlay,
    Pages,
}

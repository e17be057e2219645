namespace Tideward.Engine.Graphics;

/// <summary>How what is drawn meets what is already there.</summary>
public enum Blend
{
    Normal,
    Additive,
    Multiply,

    /// <summary>Replaces it, alpha included. The cheapest: use it for pictures without holes that fill the screen.</summary>
    Opaque,

    /// <summary>Keeps the smaller value of each channel, which finds the nearest thing when distances are drawn.</summary>
    Darkest,
}

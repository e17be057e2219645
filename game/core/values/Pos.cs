namespace Tideward.Core;

/// <summary>A whole-number position in a stage script.</summary>
[Serializable]
public class Pos
{
    public int X;
    public int Y;

    public override string ToString() => $"{X}, {Y}";
}

namespace Tideward.Harness.Balance.Fights;

/// <summary>Marked ground as the player sees it, read off what is drawn.</summary>
internal readonly record struct Mark(Vector3 Centre, Vector2 Size, bool IsRound)
{
    /// <summary>Of its colour. One that has nearly faded warns nobody.</summary>
    private const float Faint = 0.1f;

    public static Mark? Of(BaseUnit unit)
    {
        if (unit.skillArea is not { Node.ActiveInTree: true } area)
            return null;
        foreach (var fill in area.Node.GetAllBelow<SpriteDrawer>())
        {
            if (fill is { Enabled: true, Color.A: > Faint })
                return new Mark(fill.Node.Position, fill.Size, fill.Node.Name == "disc");
        }

        return null;
    }

    /// <summary>How far a place lies outside; 0 or less within.</summary>
    public float DistanceTo(Vector3 place)
    {
        var gap = Vector2.Abs((place - Centre).XZ());
        var reach = Size / 2;
        return IsRound
            ? ((gap / reach).Length() - 1) * MathF.Min(reach.X, reach.Y)
            : MathF.Max(gap.X - reach.X, gap.Y - reach.Y);
    }
}

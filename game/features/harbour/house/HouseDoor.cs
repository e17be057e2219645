namespace Tideward.Features.Harbour;

/// <summary>A door between two rooms. It slides up for anybody who walks towards it.</summary>
public sealed class HouseDoor : Component
{
    private const float Near = 46, Seconds = 0.25f, Least = 0.14f;

    [Part(".")] private Box box = null!;
    [Part] private Node leaf = null!;

    private float open;

    /// <param name="scale">Of the people's pixels, in the house's.</param>
    public void Mind(Dictionary<int, BaseCarRole>.ValueCollection people, float scale)
    {
        var isNeeded = false;
        foreach (var each in people)
            isNeeded |= each.IsWalking && Vector2.Distance(each.At * scale, box.At) < Near * scale;
        open = Maths.MoveTowards(open, isNeeded ? 1 : 0, Clock.RealDelta / Seconds);
        leaf.LocalScale = new(1, float.Lerp(1, Least, open), 1);
    }
}

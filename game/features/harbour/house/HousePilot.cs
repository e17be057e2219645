namespace Tideward.Features.Harbour;

/// <summary>
/// How a pilot in the base looks, in the pixels of a room's drawing: at rest, asleep in a bed, or doing what a row of <see
/// cref="MCVIdleData"/> says, as played by the graph HouseActs.
/// </summary>
public sealed class HousePilot : Component
{
    private const float Breath = 0.012f, Hop = 4.5f, StepsPerPixel = 0.125f;
    private const string AtRest = "Rest";

    /// <summary>What every pilot does now and then, in any room.</summary>
    private static readonly string[] Habits = ["Stretch", "LookRound", "Bounce"];

    /// <summary>Whether the pilot is seen up close, and can be heard.</summary>
    public bool isClose;

    [Part(".")] private StateMachine motion = null!;
    [Part] private Node mover = null!;
    [Part] private Image body = null!, cover = null!, back1 = null!, back2 = null!, front = null!, held1 = null!, held2 = null!;

    private string awake = "", asleep = "";
    private float phase, walked;
    private Vector2 head;
    private bool isActing, isLying;

    public bool IsBusy => isActing && motion.Current().NormalizedTime < 1;

    /// <summary>How far the pilot's head is from its place when she stands.</summary>
    public Vector2 Shift => head + mover.LocalPosition.XY() * new Vector2(Node.LocalScale.X, 1);

    public void Become(ProtoGirl pilot)
    {
        var skin = DatasManager.Get<GirlSkinData>(pilot.CurrentSKinId) ?? DataTools.GetGirlSkinDataByGrilId(pilot.Id);
        if (skin is null || skin.MapHeadIcon == awake)
            return;
        (awake, phase) = (skin.MapHeadIcon, pilot.Id);
        asleep = awake.Replace("_small", "_asleep", StringComparison.Ordinal);
        Wake();
    }

    public void Face(float direction)
    {
        if (direction != 0)
            Node.LocalScale = new(MathF.Sign(direction), 1, 1);
    }

    public void Perform(MCVIdleData act)
    {
        Rest();
        Face(act.IsMirrored ? -1 : 1);
        Place(held1, act.Held.ElementAtOrDefault(0));
        Place(held2, act.Held.ElementAtOrDefault(1));
        Place(back1, act.Behind.ElementAtOrDefault(0));
        Place(back2, act.Behind.ElementAtOrDefault(1));
        Place(front, act.Before);
        Play($"Act{act.ID}");
    }

    public void PerformHabit()
    {
        Rest();
        Play(Habits[Whim.Range(0, Habits.Length)]);
    }

    /// <summary>Stops what the pilot is doing, and returns how far it has moved her.</summary>
    public float Rest()
    {
        var way = mover.LocalPosition.X * Node.LocalScale.X;
        if (!isActing && !isLying)
            return 0;
        (isActing, isLying) = (false, false);
        motion.Play(AtRest);
        foreach (var thing in new[] { held1, held2, back1, back2, front, cover })
        {
            thing.Node.Active = false;
            thing.Node.LocalScale = Vector3.One;
            thing.Node.LocalAngles = default;
        }

        foreach (var part in new[] { mover, body.Node })
        {
            part.Active = true;
            part.LocalPosition = part.LocalAngles = default;
            part.LocalScale = Vector3.One;
        }

        head = default;
        Wake();
        return way;
    }

    public void Lie(MCVBedData bed)
    {
        Rest();
        isLying = true;
        Doze();
        Face(1);
        mover.LocalAngles = new(0, 0, bed.Turn);
        mover.LocalScale = new Vector3(bed.Size);
        Place(cover, bed.Cover);
        cover.Node.Get<Box>()!.At = new(bed.CoverX, 0);
        cover.Color = Color.TryParse(bed.Colour, out var colour) ? colour : Color.White;

        var turn = bed.Turn * MathF.PI / 180;
        var height = body.Node.Get<Box>()!.Height * bed.Size;
        head = new(-MathF.Sin(turn) * height * 0.8f, (MathF.Cos(turn) - 1) * height);
    }

    /// <summary>The pilot dozes on her feet.</summary>
    public void Nod()
    {
        Rest();
        isLying = true;
        Doze();
    }

    /// <summary>Closes the pilot's eyes.</summary>
    public void Doze() => body.Sprite = Game.Load<Sprite>(asleep);

    public void Wake() => body.Sprite = Game.Load<Sprite>(awake);

    public void Sound(int id)
    {
        if (isClose)
            InterfaceSound.Play(id);
    }

    /// <summary>Shows a step of that length.</summary>
    public void Step(float length)
    {
        walked += length;
        body.Node.LocalPosition = new(0, length == 0 ? 0 : Hop * MathF.Abs(MathF.Sin(walked * StepsPerPixel)), 0);
    }

    /// <summary>Breathes.</summary>
    protected override void OnStep()
    {
        if (isActing)
            return;
        var rate = isLying ? 1.5f : 2.4f;
        var swell = 1 + Breath * MathF.Sin(Clock.RealTimeWithin(MathF.Tau / rate) * rate + phase);
        body.Node.LocalScale = new(2 - swell, swell, 1);
    }

    private static void Place(Image thing, string? name)
    {
        thing.Node.Active = !string.IsNullOrEmpty(name);
        if (!thing.Node.Active || Game.Load<Sprite>(name!) is not { } sprite)
            return;
        thing.Sprite = sprite;
        var box = thing.Node.Get<Box>()!;
        (box.Size, box.Pivot) = (sprite.Size, sprite.Pivot);
    }

    private void Play(string state)
    {
        isActing = true;
        body.Node.LocalScale = Vector3.One;
        motion.Play(state);
    }
}

namespace Tideward.Features.Harbour;

/// <summary>A pilot in the house. She strolls about her room, takes the lift to a new one, and sleeps where one sleeps.</summary>
public sealed class BaseCarRole : Component
{
    private const float Breath = 0.012f, Hop = 2.6f, StepsPerUnit = 0.22f;
    private const float WalkSpeed = 34, LiftSpeed = 90;
    private const float ShortPause = 3, LongPause = 11;

    /// <summary>Where people begin, from the middle of a room, and how far they stray.</summary>
    private static readonly float[] Places = [46, -46, -78, 6, 76];
    private const float Reach = 78;

    private readonly Queue<Vector2> way = [];

    [Part(".")] private Box box = null!;
    [Part] private Image body = null!;
    [Part] private Node sleep = null!, bubble = null!, complete = null!;
    [Part("touch")] public Button button = null!;

    private int skin;
    private int? home;
    private RoomFloor floor;
    private float pause, phase, walked;
    private bool isAsleep;

    public void Live(ProtoGirl pilot, BaseCarRoom room, RoomFloor inRoom, int place)
    {
        if (skin != pilot.CurrentSKinId || home is null)
            body.Sprite = Game.Load<Sprite>((DatasManager.Get<GirlSkinData>(pilot.CurrentSKinId) ?? DataTools.GetGirlSkinDataByGrilId(pilot.Id))?.MapHeadIcon ?? "");
        (skin, phase) = (pilot.CurrentSKinId, pilot.Id);

        bubble.Active = BaseCarManager.CheckBubble(pilot.Id);
        complete.Active = BaseCarManager.CheckBubbleAward(pilot.Id);
        var record = BaseCarManager.GetProtoMCVRoomByPos(room.roomPos);
        isAsleep = record?.Row()?.RoomFunction == EBaseCarRoomClassify.eRoomRest && !pilot.IsRested();
        if (home == room.roomPos)
            return;

        var goal = new Vector2(inRoom.Middle + Places[place % Places.Length], inRoom.Height);
        if (home is null)
        {
            box.At = goal;
        }
        else
        {
            way.Clear();
            if (MathF.Abs(box.At.Y - goal.Y) > 1)
            {
                way.Enqueue(box.At with { X = inRoom.LiftX });
                way.Enqueue(goal with { X = inRoom.LiftX });
            }

            way.Enqueue(goal);
        }

        (home, floor, pause) = (room.roomPos, inRoom, Whim.Range(0, LongPause));
    }

    protected override void OnStep()
    {
        var delta = Clock.RealDelta;
        sleep.Active = isAsleep && way.Count == 0;
        if (way.TryPeek(out var next))
        {
            Walk(next, delta);
            return;
        }

        var swell = 1 + Breath * MathF.Sin(Clock.Time * (isAsleep ? 1.5f : 2.4f) + phase);
        body.Node.LocalScale = new(MathF.CopySign(2 - swell, body.Node.LocalScale.X), swell, 1);
        pause -= delta;
        if (isAsleep || pause > 0)
            return;
        pause = Whim.Range(ShortPause, LongPause);
        way.Enqueue(new(floor.Middle + Whim.Range(-Reach, Reach), floor.Height));
    }

    private void Walk(Vector2 next, float delta)
    {
        var way = next - box.At;
        var isRiding = MathF.Abs(way.Y) > MathF.Abs(way.X);
        var step = (isRiding ? LiftSpeed : WalkSpeed) * delta;
        if (!isRiding && way.X != 0)
            body.Node.LocalScale = new(MathF.Sign(way.X), 1, 1);
        if (way.Length() <= step)
        {
            box.At = next;
            this.way.Dequeue();
            body.Node.Get<Box>()!.At = default;
            return;
        }

        box.At += Vector2.Normalize(way) * step;
        walked += isRiding ? 0 : step;
        body.Node.Get<Box>()!.At = new(0, isRiding ? 0 : Hop * MathF.Abs(MathF.Sin(walked * StepsPerUnit)));
    }
}

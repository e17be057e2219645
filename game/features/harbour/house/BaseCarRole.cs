namespace Tideward.Features.Harbour;

/// <summary>
/// A pilot in the base. She strolls about her room, is busy with this and that, takes the lift to a new one, and sleeps where one
/// sleeps.
/// </summary>
public sealed class BaseCarRole : Component
{
    private const float ShortPause = 1.5f, LongPause = 7;

    /// <summary>How often the pilot does each of these when she has stood about for long enough.</summary>
    private const float ActShare = 0.6f, HabitShare = 0.2f;

    /// <summary>Where people begin, from the middle of a room, and how far they stray.</summary>
    private static readonly float[] Places = [80, -80, -136, 10, 132];
    private const float Reach = 136;

    /// <summary>How far from the middle of the lift people stand, so that two don't hide each other.</summary>
    private const float Elbow = 14;

    /// <summary>Further to the right than this, what stands beside a pilot's head would be behind the wall.</summary>
    private const float NearWall = 84;

    /// <summary>Leads to other floors. Whoever is seen in a single room needs none.</summary>
    public HouseLift? lift;

    private readonly Queue<Vector2> way = [];
    private readonly List<MCVIdleData> acts = [];

    [Part(".")] private Box box = null!;
    [Part] private HousePilot figure = null!;
    [Part] private Node spark = null!, sleep = null!, bubble = null!, complete = null!;
    [Part] private Meter busy = null!;
    [Part("marks/bubble")] private Box wish = null!;
    [Part("marks/complete")] private Box result = null!;
    [Part("marks/busy")] private Box wait = null!;
    [Part] private Box marks = null!;
    [Part] public Button touch = null!;

    private int id;
    private float speed, aside;
    private int? home;
    private RoomFloor floor;
    private float pause;
    private bool isAsleep;
    private MCVBedData? bed;
    private MCVIdleData? next;

    /// <summary>Doors open for the pilot.</summary>
    public bool IsWalking => way.Count > 0;

    public Vector2 At => box.At;

    /// <summary>Shows the pilot as the records have her. If the pilot was elsewhere, she walks to her room.</summary>
    /// <param name="place">Her place among those who are in it.</param>
    public void Live(ProtoGirl pilot, MCVRoomData room, ProtoMCVRoom? record, RoomFloor inRoom, int place)
    {
        id = pilot.Id;
        speed = DatasManager.Get<GirlData>(pilot.Id)!.MCVSpeed;
        figure.Become(pilot);
        spark.Active = record is { ProduceStatus: (int)EBaseCarRoomProduceStatus.eWork } && record.RunningOrder() is not null;
        acts.Clear();
        acts.AddRange(DatasManager.Gets<MCVIdleData>().Where(act =>
            act.Act == room.SpecialAct && (act.GirlID == pilot.Id || (act.GirlID == 0 && place == 0))));

        var wasAsleep = isAsleep;
        var isRest = room.RoomFunction == EBaseCarRoomClassify.eRoomRest;
        var beds = DatasManager.Gets<MCVBedData>().Where(each => each.Act == room.SpecialAct).ToList();
        isAsleep = record is not null && !pilot.IsRested() && (isRest ? beds.Count > 0 : pilot.Energy < record.WorkEnergy());
        var spot = isRest && isAsleep ? beds.ElementAtOrDefault(place) : null;
        if (home == room.ID && floor == inRoom && isAsleep == wasAsleep && spot == bed)
            return;

        box.At += new Vector2(figure.Rest(), 0);
        (bed, next) = (spot, null);
        SetOut(new Vector2(inRoom.Middle + (bed?.X ?? Places[place % Places.Length]), inRoom.Height), inRoom.LiftX);
        (home, floor, pause) = (room.ID, inRoom, Whim.Range(0, LongPause));
        if (way.Count == 0)
            Arrive();
    }

    /// <summary>The lift takes the pilot along.</summary>
    public void Rise(float height) => box.At = box.At with { Y = height };

    protected override void OnCreate() => aside = wish.At.X;

    protected override void OnStep()
    {
        marks.At = figure.Shift;
        var side = box.At.X + marks.At.X - floor.Middle > NearWall ? -aside : aside;
        (wish.At, result.At, wait.At) = (wish.At with { X = side }, result.At with { X = side }, wait.At with { X = side });
        sleep.Active = isAsleep && way.Count == 0;
        bubble.Active = BaseCarManager.CheckBubble(id);
        complete.Active = BaseCarManager.CheckBubbleAward(id);
        var share = BaseCarManager.ShareOfAnswer(id);
        busy.Node.Active = share is not null;
        busy.Value = share ?? 0;
        if (way.TryPeek(out var goal))
        {
            Walk(goal, Clock.RealDelta);
            return;
        }

        pause -= Clock.RealDelta;
        if (isAsleep || figure.IsBusy || pause > 0)
            return;
        box.At += new Vector2(figure.Rest(), 0);
        pause = Whim.Range(ShortPause, LongPause);
        Begin(Whim.Range(0f, 1));
    }

    /// <summary>
    /// The pilot walks there from her present room, and takes the lift to another floor. With no room yet she is there at once.
    /// </summary>
    private void SetOut(Vector2 goal, float liftX)
    {
        // Whoever lies in bed is above her floor, and whoever rides is between two.
        if (way.Count == 0 || lift?.Carries(this) == true)
            box.At = box.At with { Y = floor.Height };
        way.Clear();
        lift?.Forget(this);
        if (home is null || speed == 0)
        {
            box.At = goal;
            return;
        }

        if (MathF.Abs(box.At.Y - goal.Y) > 1)
        {
            var spot = liftX + Whim.Range(-Elbow, Elbow);
            way.Enqueue(box.At with { X = spot });
            way.Enqueue(goal with { X = spot });
        }

        way.Enqueue(goal);
    }

    private void Begin(float chance)
    {
        if (chance < ActShare && acts.Count > 0)
        {
            next = acts[Whim.Range(0, acts.Count)];
            way.Enqueue(new(floor.Middle + next.X, floor.Height));
        }
        else if (chance > 1 - HabitShare)
        {
            figure.PerformHabit();
        }
        else
        {
            way.Enqueue(new(floor.Middle + Whim.Range(-Reach, Reach), floor.Height));
        }
    }

    private void Arrive()
    {
        if (bed is not null)
        {
            box.At = new(floor.Middle + bed.X, floor.Height + bed.Y);
            figure.Lie(bed);
        }
        else if (isAsleep)
        {
            figure.Nod();
        }
        else if (next is not null)
        {
            figure.Perform(next);
            next = null;
        }
    }

    private void Walk(Vector2 goal, float delta)
    {
        var left = goal - box.At;
        if (lift is not null && (lift.Carries(this) || MathF.Abs(left.Y) > 1))
        {
            lift.Call(this, goal.Y);
            figure.Step(0);
            return;
        }

        var step = speed == 0 ? float.MaxValue : speed * delta;
        figure.Face(left.X);
        if (left.Length() > step)
        {
            box.At += Vector2.Normalize(left) * step;
            figure.Step(step);
            return;
        }

        box.At = goal;
        way.Dequeue();
        figure.Step(0);
        if (way.Count == 0)
            Arrive();
    }
}

/// <summary>Where the floor of a room is, and where the lift is that leads there.</summary>
public readonly record struct RoomFloor(float Middle, float Height, float LiftX);

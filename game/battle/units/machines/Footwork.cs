namespace Tideward.Battles.Units;

/// <summary>
/// A heavy shot halts a mecha in mid-stride and kicks it back. A foot that would slide meanwhile is lifted, and so takes a
/// short step. Only the knees bend for it: hip and muzzle stay where they are.
/// </summary>
internal sealed class Footwork
{
    /// <summary>It lasts until the legs have blended into their walk again.</summary>
    private const float AfterHalt = 0.15f;

    private const float LiftPerSpeed = 0.05f, HighestLift = 0.3f, LiftSpeed = 8;

    private static readonly string[] StepBones = ["step_out", "step_in"];

    private readonly Foot[] feet;
    private float timeLeft;

    public Footwork(UnitEquip legs) => feet =
    [
        .. legs.movies.SelectMany(movie => StepBones.Select(name => movie.skeletonAnimation?.FindBone(name)))
            .OfType<Bone>()
            .Select(step => new Foot(step)),
    ];

    public void Update(bool isHalted, float seconds)
    {
        timeLeft = isHalted ? AfterHalt : timeLeft - seconds;
        if (seconds <= 0)
            return;
        foreach (var foot in feet)
            foot.Update(timeLeft > 0, seconds);
    }

    public void PutDown()
    {
        timeLeft = 0;
        foreach (var foot in feet)
            foot.Lift = 0;
    }

    private sealed class Foot(Bone step)
    {
        private readonly Vector2 rest = step.LocalPosition;
        private float? lastX;

        public float Lift
        {
            get;
            set
            {
                if (field != value)
                    step.LocalPosition = rest + Vector2.UnitY * (field = value);
            }
        }

        public void Update(bool isWatched, float seconds)
        {
            float? x = isWatched ? step.WorldPosition.X : null;
            var speed = MathF.Abs(x - lastX ?? 0) / seconds;
            lastX = x;
            Lift = Maths.MoveTowards(Lift, MathF.Min(speed * LiftPerSpeed, HighestLift), LiftSpeed * seconds);
        }
    }
}

namespace Tideward.Features.Garage;

/// <summary>
/// The machines of the hall. One comes down on its mast, takes the old piece up with it, and brings the new one, if there is any. The
/// numbers have already changed by then: this is only a show.
/// </summary>
public sealed class EquipChangeAnimation : Component
{
    private const int TakeOffSound = 100080300, PutOnSound = 100080400, ChestSound = 100080500;
    private const int ArmSound = 100080100, JackSound = 100080200, HoistSound = 100080600;

    /// <summary>The claw has closed just before its motion ends.</summary>
    private const float GripSeconds = 0.45f;

    private const float MoveSeconds = 0.4f, FitSeconds = 0.25f, SparkSeconds = 0.05f;
    private const int SparkFrames = 4;
    private const float Above = 560;
    private const string Grip = "attack1", Carry = "attack3", LetGo = "attack9";

    /// <summary>Where the pieces of a mecha sit, from the mark on the floor.</summary>
    private static readonly Vector2[] Places = [new(90, 225), new(20, 250), new(0, 100), new(-90, 260)];

    /// <summary>What each of them sounds like, and the bones at which its piece locks in.</summary>
    private static readonly (int Sound, string[] Bones)[] Machines =
        [(ArmSound, ["arm_out", "arm_in"]), (ArmSound, []), (JackSound, ["body"]), (HoistSound, ["bag"])];

    [Part] private Box carrier = null!;
    [Part] private Image carried = null!;

    [Part("machines")] private Node rig = null!;
    [Part("sparks")] private IconSwitcher[] sparks = [];

    /// <summary>In the order of the main slots.</summary>
    private Skeleton[] machines = [];

    private Routine? change;

    public bool GetIsAanimtionIng() => change is { IsDone: false };

    /// <param name="mecha">Whose piece is changed.</param>
    /// <param name="slot">A main slot.</param>
    /// <param name="old">What is taken away; null for the bare frame.</param>
    /// <param name="piece">What comes; null or without a row for the bare frame.</param>
    /// <param name="dress">Puts it on the mecha. It runs even when the show is cut short.</param>
    public void PlayEquipChange(EquipManager mecha, WidgetType slot, ProtoWidget? old, ProtoWidget? piece, Action dress) =>
        change = Run(Change(mecha, slot, old, piece, dress));

    protected override void OnCreate()
    {
        machines = rig.GetAllBelow<Skeleton>();
        carrier.Node.Active = false;
    }

    private IEnumerator<Wait> Change(EquipManager mecha, WidgetType slot, ProtoWidget? old, ProtoWidget? piece, Action dress)
    {
        var place = Places[(int)slot];
        var above = place with { Y = place.Y + Above };
        var machine = machines[(int)slot];
        var (sound, bones) = Machines[(int)slot];
        var worn = mecha.GetEquipByType((EquipType)slot)?.movies ?? [];
        try
        {
            foreach (var other in machines)
                other.Node.Active = other == machine;
            Hold(null);
            carrier.Node.Active = true;
            carrier.At = place;
            Game.Play(sound);
            if (RowOf(old) is not null)
            {
                machine.Play(Grip);
                yield return Wait.RealSeconds(GripSeconds);

                Game.Play(TakeOffSound);
                Tint(worn, Color.Clear);
                Hold(old);
                machine.Play(Carry, loop: true);
                yield return Move(above);
            }

            if (RowOf(piece) is not null)
            {
                carrier.At = above;
                Hold(piece);
                machine.Play(Carry, loop: true);
                yield return Move(place);
                Game.Play(slot == WidgetType.Lorica ? ChestSound : PutOnSound);
            }
        }
        finally
        {
            Tint(worn, Color.White);
            Hold(null);
            dress();
        }

        if (RowOf(piece) is not null)
        {
            machine.Play(LetGo);
            Run(Spark([.. bones.Select(bone => mecha.GetBone(bone, showErrorLog: false)).OfType<UnitBone>()]));
            yield return Wait.RealSeconds(FitSeconds);
            yield return Move(above);
        }

        carrier.Node.Active = false;
    }

    private static WidgetData? RowOf(ProtoWidget? piece) => DatasManager.TryGet1<WidgetData>(piece?.WidgetConfigId ?? 0);

    /// <summary>A piece that was taken off is clear, and not gone: the pilot still sits in it.</summary>
    private static void Tint(SpineMovieClip[] clips, Color color)
    {
        foreach (var part in clips.Where(clip => !clip.IsDestroyed).SelectMany(clip => clip.skeletonAnimations))
            part.Tint = color;
    }

    private IEnumerator<Wait> Spark(UnitBone[] joints)
    {
        foreach (var (spark, joint) in sparks.Zip(joints))
            spark.Node.Get<Box>()!.At = Node.ToLocal(joint.WorldPosition).AsVector2();
        for (var frame = 0; frame <= SparkFrames; frame++)
        {
            foreach (var (index, spark) in sparks.Index())
            {
                spark.Node.Active = index < joints.Length && frame < SparkFrames;
                spark.SelectIndex = Math.Min(frame, SparkFrames - 1);
            }

            yield return Wait.RealSeconds(SparkSeconds);
        }
    }

    private void Hold(ProtoWidget? piece)
    {
        var row = RowOf(piece);
        carried.Node.Active = row is not null;
        if (row is not null)
            carried.Sprite = Game.Load<Sprite>(row.Icon);
    }

    private Wait Move(Vector2 to)
    {
        carrier.MoveTo(to, MoveSeconds).Eased(Ease.OutCubic).InRealTime();
        return Wait.RealSeconds(MoveSeconds);
    }
}

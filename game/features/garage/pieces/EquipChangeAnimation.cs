namespace Tideward.Features.Garage;

/// <summary>
/// The machines of the hall. One comes down on its mast, takes the old piece up with it, and brings the new one. The numbers have
/// already changed by then: this is only a show.
/// </summary>
public sealed class EquipChangeAnimation : Component
{
    private const int TakeOffSound = 100080300, PutOnSound = 100080400;
    private const float MoveSeconds = 0.4f, GripSeconds = 0.2f, FitSeconds = 0.25f;
    private const float Above = 560;
    private const string Grip = "attack1", Carry = "attack3", LetGo = "attack9";

    /// <summary>Where the pieces of a mecha sit, from the mark on the floor.</summary>
    private static readonly Vector2[] Places = [new(90, 225), new(20, 250), new(0, 100), new(-90, 260)];

    [Part] private Box carrier = null!;
    [Part] private Image carried = null!;

    [Part("machines")] private Node rig = null!;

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
        var machine = machines[(int)slot];
        var worn = mecha.GetEquipByType((EquipType)slot)?.movies ?? [];
        try
        {
            foreach (var other in machines)
                other.Node.Active = other == machine;
            Hold(null);
            carrier.Node.Active = true;
            carrier.At = place with { Y = place.Y + Above };
            yield return Move(place);
            machine.Play(Grip);
            Game.Play(TakeOffSound);
            yield return Wait.RealSeconds(GripSeconds);

            Resize(worn, Vector3.Zero);
            Hold(old);
            machine.Play(Carry, loop: true);
            yield return Move(place with { Y = place.Y + Above });
            Hold(piece);
            yield return Move(place);
            Game.Play(PutOnSound);
        }
        finally
        {
            Resize(worn, Vector3.One);
            Hold(null);
            dress();
        }

        machine.Play(LetGo);
        yield return Wait.RealSeconds(FitSeconds);
        yield return Move(place with { Y = place.Y + Above });
        carrier.Node.Active = false;
    }

    private static void Resize(SpineMovieClip[] clips, Vector3 scale)
    {
        foreach (var clip in clips.Where(clip => !clip.IsDestroyed))
            clip.Node.LocalScale = scale;
    }

    private void Hold(ProtoWidget? piece)
    {
        var row = DatasManager.TryGet1<WidgetData>(piece?.WidgetConfigId ?? 0);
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

/*
 * Flies all shots from one list, kept in order of launch. Launch makes room by ending older shots,
 * takes a node from ProvingProps and adds an entry; OnStep moves each shot, tests it against boxes
 * and the ground, and ends it on a hit or landing. End gives the node back and removes the entry
 * together, so a node stays lent out just as long as its shot is listed.
 */
using System.Runtime.InteropServices;

namespace Tideward.Debugging;

/// <summary>
/// The shots of the proving ground. Each tests its box every frame; one that misses flies on until its place is needed,
/// which keeps the load even.
/// </summary>
public sealed class ProvingShots : Component
{
    private const int Limit = 320;
    private const float CriticalChance = 0.12f;
    private const float CriticalFactor = 3;

    private static readonly Vector3 ShotSize = new(0.8f, 0.4f, 0.4f);

    private readonly List<Shot> flying = new(Limit);
    private readonly List<HitShape> touched = new(16);
    [Part(".")] private readonly ProvingProps props = null!;

    public int Count => flying.Count;

    public void Launch(ProvingGun gun, Vector3 from, Vector3 velocity)
    {
        // At the limit the oldest shot goes, whichever gun fired it.
        if (flying.Count == Limit)
            End(0);
        // Frees a node of this very template. The loop also stops when no such shot is flying; if
        // there is still no free node, Take returns null and the launch is dropped.
        while (!props.Has(gun.Shot) && OldestOf(gun.Shot) is { } oldest)
            End(oldest);
        if (props.Take(gun.Shot, from) is not { } node)
            return;
        Turn(node, velocity);
        flying.Add(new Shot(node, node.GetBelow<Drawer>()!, gun, from, velocity));
    }

    protected override void OnStep()
    {
        for (var i = flying.Count - 1; i >= 0; i--)
        {
            // Refers into the list's own storage, so Move changes the stored struct and not a
            // copy. Nothing may add to flying while it is in use, and it must not be read after
            // End.
            ref var shot = ref CollectionsMarshal.AsSpan(flying)[i];
            Move(ref shot);
            if (Strikes(shot) || Lands(shot))
                End(i);
        }
    }

    // Depth shows as height on the screen, by about a quarter.
    private static void Turn(Node node, Vector3 velocity) =>
        node.LocalAngles = new Vector3(0, 0, MathF.Atan2(velocity.Y + velocity.Z / 4, velocity.X) * Maths.ToDegrees);

    private static void Move(ref Shot shot)
    {
        if (shot.Gun.Gravity > 0)
        {
            shot.Velocity -= Vector3.UnitY * (shot.Gun.Gravity * Clock.Delta);
            Turn(shot.Node, shot.Velocity);
        }

        shot.Position += shot.Velocity * Clock.Delta;
        shot.Node.LocalPosition = shot.Position;
        shot.Body.Order = GameTools.GetSortingOrderByZPosition(shot.Position.Z);
    }

    private bool Strikes(in Shot shot)
    {
        HitShapes.Overlap(new Bounds(shot.Position, ShotSize), touched, shot.Gun.Targets);
        foreach (var shape in touched)
        {
            if (shape.Node.GetAbove<ProvingFighter>() is not { Health: > 0 } victim)
                continue;
            var critical = Rng.Value < CriticalChance;
            // With 100 damage an ordinary hit does 80 to 120, a critical one 240 to 360.
            var damage = shot.Gun.Damage * Rng.Range(0.8f, 1.2f) * (critical ? CriticalFactor : 1);
            props.Show(shot.Gun.Hit, shot.Position with { Z = victim.Node.Position.Z }, seconds: 0.4f);
            if (victim is ProvingMonster)
                props.ShowNumber((int)damage, shot.Gun.NumberColor, shot.Position, critical);
            victim.Hurt(damage);
            // The first living fighter takes the whole hit, and the caller then ends the shot, so
            // it cannot strike a second one.
            return true;
        }

        return false;
    }

    private bool Lands(in Shot shot)
    {
        if (shot.Position.Y > 0)
            return false;
        props.ShowDust(shot.Position with { Y = 0 });
        return true;
    }

    private int? OldestOf(Template kind)
    {
        for (var i = 0; i < flying.Count; i++)
        {
            if (flying[i].Gun.Shot == kind)
                return i;
        }

        return null;
    }

    private void End(int index)
    {
        props.GiveBack(flying[index].Node);
        flying.RemoveAt(index);
    }

    private record struct Shot(Node Node, Drawer Body, ProvingGun Gun, Vector3 Position, Vector3 Velocity);
}

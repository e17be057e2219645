/*
 * Compares the pairs of trigger and touching shape found at this physics step with the pairs of
 * the step before. Report swaps the two lists, refills the current one through Collect, then tells
 * of exits first and entries second. A pair found in both steps raises nothing.
 */
namespace Tideward.Engine.Physics;

/// <summary>Tells triggers, at each physics step, which shapes have entered and left them.</summary>
internal static class Contacts
{
    private static readonly List<HitShape> Touching = [];
    private static List<(HitShape Trigger, HitShape Other)> current = [];
    private static List<(HitShape Trigger, HitShape Other)> previous = [];

    public static void Report()
    {
        (previous, current) = (current, previous);
        current.Clear();
        foreach (var shape in ShapeIndex.Shapes)
        {
            if (shape.IsTrigger && shape.HasListeners)
                Collect(shape);
        }

        // Handlers may switch shapes off, so they are called only after all contacts are known.
        foreach (var contact in previous)
        {
            if (contact.Trigger.IsRunning && !current.Contains(contact))
                contact.Trigger.Tell(contact.Other, entered: false);
        }

        foreach (var contact in current)
        {
            if (contact.Trigger.IsRunning && !previous.Contains(contact))
                contact.Trigger.Tell(contact.Other, entered: true);
        }
    }

    public static void Clear()
    {
        current.Clear();
        previous.Clear();
        Touching.Clear();
    }

    private static void Collect(HitShape trigger)
    {
        HitShapes.Overlap(trigger.Bounds, Touching);
        foreach (var other in Touching)
        {
            // The overlap can find the trigger itself, so shapes on its own node are left out.
            // Overlap has already asked the other shape about the trigger's box; here the trigger
            // is asked about the other's.
            if (other.Node != trigger.Node && trigger.Touches(other.Bounds))
                current.Add((trigger, other));
        }
    }
}

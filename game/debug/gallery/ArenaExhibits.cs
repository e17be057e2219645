/*
 * Lets a developer enter the arena from the gallery, with one action for each section that starts
 * the section's first demonstration.
 */
namespace Tideward.Debugging;

/// <summary>The ways into the arena.</summary>
internal static class ArenaExhibits
{
    public static Exhibit[] All =>
    [
        new(nameof(Arena), "Every weapon, main skill, kind of effect and node of an action tree, each in a fight of its own.",
            show =>
        {
            var demonstrations = Demonstration.All();
            // GroupBy keeps sections in the order of their first appearance, and the actions
            // follow it.
            foreach (var section in demonstrations.GroupBy(each => each.Section))
                show.Offer(section.Key, () => Game.instance.Run(ArenaSortie.Enter(section.First())));
            show.Report($"{demonstrations.Count} demonstrations");
        }),
    ];
}

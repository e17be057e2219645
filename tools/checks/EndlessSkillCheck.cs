using Tideward.Battles.ActionTree;

namespace Tideward.Tools;

/// <summary>
/// Finds skills that would never end: what only holds a change has to run beside something that does end.
/// </summary>
internal sealed class EndlessSkillCheck : ContentCheck
{
    public override IEnumerable<string> Find(BuiltContent content) =>
        from row in content.Rows<SkillEffectData>()
        where row.action is { } action && IsEndless(action)
        select $"SkillEffectData.table: row {row.ID}: "
            + "An action that holds a change stands in a sequence, which never gets past it.";

    private static bool IsEndless(GameAction action) => action is HoldingAction
        || (action is ParentAction parent
            && parent.childActions.Exists(child => IsEndless(child) && !(parent is ParallelSelector && child is HoldingAction)));
}

/*
 * Compares both previews of a stage, the usual one and the one for the first time, with the ids in
 * the matching DropData row, and passes over a stage whose drop has no row.
 */
namespace Tideward.Tools;

/// <summary>Finds stages that show a reward which their drops do not contain.</summary>
internal sealed class RewardPreviewCheck : ContentCheck
{
    public override IEnumerable<string> Find(BuiltContent content)
    {
        var drops = content.Rows<DropData>().ToDictionary(row => row.ID, Holds);
        return
            from stage in content.Rows<StageData>()
            from shown in new[]
            {
                (Column: nameof(stage.AwardProview), Goods: stage.AwardProview, stage.Drop),
                (Column: nameof(stage.FirstAwardProview), Goods: stage.FirstAwardProview, Drop: stage.FirstDrop),
            }

            where drops.TryGetValue(shown.Drop, out var held) && !shown.Goods.All(held.Contains)
            select $"StageData.table: row {stage.ID}: {shown.Column} shows what DropData {shown.Drop} does not hold.";
    }

    /// <summary>
    /// Joins the three lists of a drop into one set of ids; amounts and chances play no part.
    /// </summary>
    private static HashSet<int> Holds(DropData row) =>
        [.. new[] { row.Always, row.Pool, row.Later }.SelectMany(Goods.In).Select(goods => goods.Id)];
}

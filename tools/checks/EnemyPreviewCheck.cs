using Tideward.Battles.Flow;

namespace Tideward.Tools;

/// <summary>
/// Finds battles that hide from the readiness page whom they bring: all bosses and elites stand there, and of the others as many
/// kinds as find a place.
/// </summary>
internal sealed class EnemyPreviewCheck : ContentCheck
{
    private const int Places = 4;

    public override IEnumerable<string> Find(BuiltContent content)
    {
        var kinds = content.Rows<MonsterData>().ToDictionary(row => row.ID);
        var plans = content.Rows<ChuguaiData>().ToDictionary(row => row.ID);
        foreach (var script in content.Rows<StagePartData>().Where(script => script.PreviewMonsterIDs.Count > 0))
        {
            var hidden = script.Nodes.OfType<StagePartData.Monsters>()
                .SelectMany(node => plans[node.ChuguaiID].MonstersList)
                .SelectMany(wave => wave.BornPoints)
                .Select(point => kinds[point.monsterID])
                .Where(kind => kind.MonsterType != MonsterType.Special && !script.PreviewMonsterIDs.Contains(kind.ID))
                .Distinct()
                .Where(kind => kind.MonsterType >= MonsterType.Elite || script.PreviewMonsterIDs.Count < Places)
                .ToList();
            if (hidden.Count > 0)
            {
                yield return
                    $"StagePartData.table: row {script.ID}: PreviewMonsterIDs lacks {string.Join(", ", hidden.Select(kind => kind.ID))}.";
            }
        }
    }
}

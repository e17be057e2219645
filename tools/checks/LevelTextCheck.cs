namespace Tideward.Tools;

/// <summary>Two levels of a skill never read alike, so that a player who pays for the next one knows what she gets.</summary>
internal sealed class LevelTextCheck : ContentCheck
{
    public override IEnumerable<string> Find(BuiltContent content) =>
        from level in content.Rows<TrunkSkillData>()
        where level.TrunkSkillDesc.Length > 0
        group level by (Skill: level.ID - level.TrunkSkillLevel, level.TrunkSkillDesc) into alike
        where alike.Count() > 1
        select $"TrunkSkillData.table: row {alike.Last().ID}: It reads like the level before it.";
}

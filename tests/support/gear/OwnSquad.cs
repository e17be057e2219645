namespace Tideward.Tests.Support;

/// <summary>The player's first team, made of any pilots in any pieces. It fights as <c>Squads.Of(OwnSquad.Team)</c>.</summary>
public static class OwnSquad
{
    public const int Team = 1, Level = 30, SkillLevel = 5;

    /// <summary>The next to join is the first, whom the player steers.</summary>
    public static void Disband()
    {
        var model = DataCenter.Data;
        model.Girls.Clear();
        model.Widgets.Clear();
        model.WidgetGroup.Clear();
        model.BattleGroup.Clear();
        model.BattleGroup[Team] = new() { Id = Team, WidgetGroups = [] };
    }

    /// <param name="girl">The pilot.</param>
    /// <param name="pieces">Their rows: weapon, chest, legs and back, and then a charm if she wears one.</param>
    public static ProtoWidgetGroup Join(int girl, params int[] pieces)
    {
        var model = DataCenter.Data;
        var row = DatasManager.Get<GirlData>(girl)!;
        var mecha = new ProtoWidgetGroup { Id = row.EnglishName, GirlId = girl, BattleGroupId = Team };
        foreach (var (slot, piece) in pieces.Index())
        {
            var id = $"{mecha.Id}-{slot}";
            mecha.Widgets[(WidgetType)slot] = id;
            model.Widgets[id] = new()
            {
                Id = id,
                WidgetConfigId = piece,
                Level = Level,
                UseLevel = 1,
                QualityType = WidgetQualityType.SR,
                WidgetGroupId = mecha.Id,
            };
        }

        var pilot = new ProtoGirl
        {
            Id = girl,
            Level = Level,
            StarLevel = row.BasicStarLevel,
            CurrentSKinId = row.BasicSkin,
            WidgetGroupId = mecha.Id,
        };
        var skills = DatasManager.Get<GirlSkinData>(row.BasicSkin)!.SkillArray;
        for (var skill = 0; skill < skills.GetLength(0); skill++)
            pilot.SkillLeveList[skills[skill, 0]] = SkillLevel;
        model.Girls[girl] = pilot;
        model.WidgetGroup[mecha.Id] = mecha;
        model.BattleGroup[Team].WidgetGroups.Add(mecha.Id);
        return mecha;
    }
}

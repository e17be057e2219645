namespace Tideward.Features.Weekly;

/// <summary>Whom a meeting is about: the drawn face of a boss, or else the whole monster, small.</summary>
public sealed class WeeklyFace : Component
{
    [Part] private Image drawn = null!;
    [Part] private EnemyPreviewUI figure = null!;

    /// <summary>The boss, or the last whom a meeting announces.</summary>
    public static MonsterData? FaceOf(WeeklyStageData stage)
    {
        var met = EnemyPreviewUI.MonstersOf(DatasManager.Get<BattleData>(DatasManager.Get<StageData>(stage.ID)!.BattleID[0]));
        return met.Find(monster => monster.MonsterType == MonsterType.BOSS) ?? met.LastOrDefault();
    }

    /// <param name="stage">Null for nobody.</param>
    public void Show(WeeklyStageData? stage)
    {
        var monster = stage is null ? null : FaceOf(stage);
        var face = $"face_{DatasManager.TryGet1<MonsterModelData>(monster?.ModelID ?? 0)?.preview}";
        drawn.Node.Active = monster is not null && Game.HasResource(face);
        drawn.Sprite = drawn.Node.Active ? Game.Load<Sprite>(face) : null;
        figure.Fill(drawn.Node.Active ? null : monster);
    }
}

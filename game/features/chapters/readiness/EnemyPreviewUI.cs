namespace Tideward.Features.Chapters;

/// <summary>A monster standing on a page, facing left, as large as it is or as its box allows.</summary>
public sealed class EnemyPreviewUI : Element
{
    /// <summary>Page units to a unit of the world, for a monster that fits.</summary>
    public float scale = 22;

    /// <summary>How far hats and chimneys may rise above its box, which holds what can be hit.</summary>
    public float headroom = float.PositiveInfinity;

    /// <summary>How far heads and tails may reach out of it on either side.</summary>
    public float elbowroom = float.PositiveInfinity;

    [Part] private Node figure = null!;

    /// <summary>The monsters that a battle's script announces, in its order.</summary>
    public static List<MonsterData> MonstersOf(BattleData? battle)
    {
        var ids = DatasManager.TryGet1<StagePartData>(battle?.BattleCompileID ?? 0)?.PreviewMonsterIDs ?? [];
        return [.. ids.Select(id => DatasManager.Get<MonsterData>(id)!)];
    }

    /// <summary>No monster leaves the place empty.</summary>
    /// <param name="isOffDuty">Its lamps are out.</param>
    public void Fill(MonsterData? monster, bool isOffDuty = false)
    {
        figure.DestroyChildren();
        Node.Active = monster is not null;
        if (monster is null || DatasManager.Get<MonsterModelData>(monster.ModelID) is not { preview.Length: > 0 } model)
            return;

        // A monster that towers over its hit box has a template with the measures of all of it.
        var picture = monster.Icon.Length > 0 ? monster.Icon : model.preview;
        var whole = $"{picture}_whole";
        if (Game.Load<Template>(Game.HasResource(whole) ? whole : picture)?.Spawn(figure) is not { } shown)
            return;

        if (isOffDuty)
            shown.GetBelow<Skeleton>()?.Play("offduty", loop: true);

        // Its box is needed only for its measures, and the queries of a battle must not find it.
        var body = shown.Get<BoxShape>()!;
        body.Enabled = false;
        var fitting = MathF.Min(scale, MathF.Min(Box.Width / body.Size.X, Box.Height / body.Size.Y));
        shown.LocalScale = new Vector3(-fitting, fitting, 1);
        if (shown.GetBelow<SkeletonDrawer>() is not { } drawer)
            return;
        var (least, most) = (figure.ToLocal(drawer.Bounds.Min), figure.ToLocal(drawer.Bounds.Max));
        var excess = MathF.Max(most.Y / (Box.Height + headroom), MathF.Max(-least.X, most.X) / (Box.Width / 2 + elbowroom));
        shown.LocalScale /= new Vector3(MathF.Max(1, excess), MathF.Max(1, excess), 1);
    }
}

/// <summary>One of the four places of the enemy on the readiness page.</summary>
public sealed class ReadinessEnemyPropertyReference : Component
{
    [Part] private EnemyPreviewUI enemyPreviewUI = null!;
    [Part] private Label nameText = null!, discText = null!;
    [Part] private Node bossTag = null!, vacant = null!;
    [Part] private Meter life = null!;

    /// <param name="wounds">The life that is left of each monster of the battle. Without any, it is not shown.</param>
    public void Show(MonsterData? monster, IReadOnlyList<ProtoBattleMonsterStatus> wounds)
    {
        life.Node.Active = monster is not null && wounds.Count > 0;
        life.Value = wounds.Where(left => left.MonsterID == monster?.ID).Select(left => left.HP / 100f).DefaultIfEmpty(1).Average();
        enemyPreviewUI.Fill(monster);
        nameText.Text = monster?.Name ?? "";
        discText.Text = monster?.Disc ?? "";
        vacant.Active = monster is null;
        bossTag.Active = monster?.MonsterType == MonsterType.BOSS;
    }
}

namespace Tideward.Debugging;

/// <summary>
/// A pilot before some targets that stand still and repair themselves, with her gauge always full, and beside a teammate who needs
/// repair: for watching her skills again and again.
/// </summary>
public sealed class SkillShow : Component
{
    private const int EmptyField = 1009;
    private const int Sturdy = 1_000_000;

    /// <summary>The teammate is the first of these who isn't shown herself.</summary>
    private static readonly int[] Mates = [12, 13];

    public int pilot;

    /// <summary>Rows of <see cref="MonsterData"/>, and where they stand, counted from the pilot.</summary>
    public int[] monsters = [2001, 2001, 2002, 2001];
    public Float2[] places = [new(20, 0), new(27, 6), new(31, -6), new(38, 1)];

    /// <summary>The targets fight back.</summary>
    public bool think;

    // Runs on the game, which loads the texts that the rows name.
    protected override void OnStart() => Game.instance.Run(Show());

    private IEnumerator<Wait> Show()
    {
        yield return Wait.For(DatasManager.LoadBaseData());
        var stage = DatasManager.Get<StageData>(EmptyField)!;
        var squad = Squads.OfStory(Understudies.Send(pilot), Understudies.Send(Mates.First(girl => girl != pilot)));
        yield return Wait.For(Battle.StartBattle(new TrialSortie(stage, squad)));
        yield return Wait.Until(() => Battle.CurrentPlayer is not null && Battle.instance.levelController.isLevelRunning);
        var me = Battle.CurrentPlayer!;
        foreach (var (monster, place) in monsters.Zip(places))
            Place(monster, me.Position + new Vector3(place.x, 0, place.y));
        var mate = Battle.instance.unitManager.players.First(other => other != me);
        mate.aiManager.DisableAI(this, paused: false);
        mate.HPData.SetCurrentHP(mate.HPData.MaxHP / 2);
        while (me.IsAlive())
        {
            if (mate.HPData.HP == mate.HPData.MaxHP)
                mate.HPData.SetCurrentHP(mate.HPData.MaxHP / 2);
            me.skillManager.ActiveSkill?.CoolDownImmediately();
            foreach (var foe in Battle.instance.unitManager.enemys)
                foe.HPData.Reset();
            yield return Wait.Seconds(1);
        }
    }

    private void Place(int id, Vector3 position)
    {
        var battle = Battle.instance;
        var point = new ChuguaiData.Monsters.BornPoint { monsterID = id, camp = Camp.Evil, FaceDirection = BornFacing.Left };
        var properties = battle.levelController.GetMonsterGongshi(id)!;
        var entrance = new StartMovieData { BornAction = StartMovieType.None };
        battle.unitManager.LoadMonster(point, "", position, properties, entrance, foe =>
        {
            foe!.isCreating = false;
            foe.isActive = true;
            foe.Show();
            foe.HPData.AddMaxHp(Sturdy);
            foe.HPData.Reset();
            if (!think)
                foe.aiManager.DisableAI(this, paused: false);
        }, Camp.Evil);
    }
}

namespace Tideward.Debugging;

/// <summary>
/// Fights a stage with story pilots, without login or server, and starts it again after each result. A battle or a script can also be
/// tried by itself, before any stage names it.
/// </summary>
public sealed class TrialBattle : Component
{
    public int stage;

    /// <summary>A row of <see cref="BattleData"/> or of <see cref="StagePartData"/> to fight instead; 0 for none.</summary>
    public int battle, script;

    /// <summary>Rows of <see cref="StoryGirlData"/>.</summary>
    public int[] pilots = [];

    /// <summary>Whether they come with their main skills ready.</summary>
    public bool charged;

    /// <summary>How many times stronger than in their stage the enemies are.</summary>
    public float power = 1;

    /// <summary>The share of its hull with which each enemy appears: a half shows the second half of a boss.</summary>
    public float hull = 1;

    /// <summary>Fights the stage there instead of in its own place.</summary>
    [AssetName] public string field = "";

    private static ProtoGirlBattleStatus Ready => new() { Hp = 100, Power = 100 };

    protected override void OnStart() => Game.instance.Run(Open());

    private IEnumerator<Wait> Open()
    {
        yield return Wait.For(DatasManager.LoadBaseData());
        var squads = Squads.OfStory(pilots);
        if (charged)
            squads = squads with { States = squads.LineUp([]).ToDictionary(pilot => pilot.UniqueIndex, _ => Ready) };
        var sortie = new Again(DatasManager.TryGet1<StageData>(stage) ?? TrialSortie.AnyStage, squads, power, battle);
        sortie.Take(script);
        if (field.Length > 0)
            sortie.Script.scene = field;
        yield return Wait.For(Battle.StartBattle(sortie));
        if (hull < 1)
            Battle.instance.eventDispatcher.AddListener(BattleEvent.CREATE_MONSTER, news => Weaken(news.triggerUnit!.HPData));
    }

    private void Weaken(HpData life) => life.SetCurrentHP((int)(hull * life.MaxHP));

    /// <summary>Leads back into itself, since there is no other page.</summary>
    internal sealed class Again(StageData stage, Squads squads, float power = 1, int battleId = 0) : TrialSortie(stage, squads, battleId)
    {
        public override float MonsterStrength => power;

        public override IEnumerator<Wait> Return(bool won) => Battle.StartBattle(this);
    }
}

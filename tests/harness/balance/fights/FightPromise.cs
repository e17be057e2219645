namespace Tideward.Harness.Balance.Fights;

/// <summary>A promise that is kept or broken within a fight. Each fight has objects of its own.</summary>
internal abstract class FightPromise : Promise
{
    /// <summary>Which fight it is.</summary>
    public string Fight { get; set; } = "";

    protected const float LooksASecond = 10;

    public static FightPromise[] All() =>
    [
        .. from type in typeof(FightPromise).Assembly.GetTypes()
        where type.IsSubclassOf(typeof(FightPromise)) && !type.IsAbstract
        select (FightPromise)Activator.CreateInstance(type)!,
    ];

    protected override string Place => $"{Fight} at {Battle.instance.levelController.GameTime:0.0} s";

    /// <summary>A unit has come onto the field. Whoever wants to hear of its deeds listens to it from now on.</summary>
    public virtual void Meet(BaseUnit unit) { }

    /// <summary>Before each frame, for what may not be older than that.</summary>
    public virtual void PassFrame(Battle battle) { }

    /// <summary>As often as <see cref="LooksASecond"/> says, while the fight is on.</summary>
    public virtual void Look(Battle battle) { }

    public virtual void Hear(BaseAtom sound) { }

    /// <summary>Before the battle is taken down.</summary>
    public virtual void End(Battle battle) { }

    protected static string NameOf(PlayerUnit pilot) => DatasManager.Get<GirlData>(pilot.GirlID)!.EnglishName;

    protected static string NameOf(MonsterUnit monster) => $"{monster.monsterID} {monster.monsterData.Name}";

    /// <summary>The monster and its skill.</summary>
    protected static string NameOf(MonsterUnit monster, int skill) =>
        $"{NameOf(monster)}, {skill} {DatasManager.TryGet1<SkillEffectData>(skill)?.Name}";
}

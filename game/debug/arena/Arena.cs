/*
 * Loads two monsters beside the player's unit with their AI disabled, and offers methods that each
 * stage one kind of demonstration on them. OnCreate requests the monsters and Welcome lists each
 * as it arrives, so whatever uses foes[0] has to wait for IsReady. TradeBlows frees the foes' AI,
 * and Fight adds rounds of buffs and a helper action on top. What lasts is driven by OnStep, which
 * keeps the weapon firing, and by coroutines handed to Run.
 */
namespace Tideward.Debugging;

/// <summary>
/// Plays one demonstration on the field that the battle has just opened: two pilots against two freezers that take a lot.
/// </summary>
internal sealed class Arena : Component
{
    private const int Foe = 2010, Helper = 990068;
    private const int BadMark = 990001, GoodMark = 990002;
    private const int Power = 2, Layers = 3;

    /// <summary>How far before the pilot they stand.</summary>
    private static readonly float[] Places = [16, 30];

    /// <summary>
    /// In order of arrival, not of distance: foes[0], the target used throughout, is the one whose
    /// loading ended first.
    /// </summary>
    private readonly List<MonsterUnit> foes = [];
    private bool holdsTrigger;

    public static PlayerUnit Pilot => Battle.CurrentPlayer!;

    public bool IsReady => foes.Count == Places.Length;

    /// <summary>
    /// Only sets the flag and the target; OnStep does the firing. Nothing here clears the flag, so
    /// the fire lasts as long as the arena steps.
    /// </summary>
    public void HoldTrigger()
    {
        holdsTrigger = true;
        Pilot.aiManager.target = foes[0];
    }

    public void CastMainSkill(int id)
    {
        var skills = Pilot.skillManager;
        // The skill has to be created before it can be looked up by its ID.
        skills.CreateSkills([id]);
        var skill = (Skill)skills.GetSkillByID(id)!;
        AimAtFoe();
        skill.Cast();
    }

    public void RunTree(int id)
    {
        AimAtFoe();
        TradeBlows();
        Cast(id);
    }

    /// <summary>
    /// Sets up a fight with everything that an effect may need: blows both ways, buffs of both kinds, and a summon.
    /// </summary>
    public void GiveEffect(int id)
    {
        Fight();
        var info = SkillSpecialEffectInfo.Of(id, 0, new SourceData { sourceType = SourceType.Driver, owner = Pilot })!;
        SkillSpecialEffect.Create(info, Pilot.Node, Pilot.Entity).Enable = true;
        // A revival needs a death, which comes only after the effect is enabled, so that the
        // effect is already there to answer it.
        if (info.AddEffectType == AddEffectType.Revive)
            Pilot.DieCompel(foes[0], false, false);
    }

    public void React(IEffect effect) => effect.Cast(Pilot.Node);

    /// <summary>Gives the pilot one order after another. One that lasts until it is called off gets a second.</summary>
    public void Carry(params Func<PlayerUnit, UnitCommand>[] orders) => Run(CarryOut(orders));

    /// <summary>A friend whose gauge is full.</summary>
    public PlayerSkillControl ReadyFriend(out int friend)
    {
        var pilots = Battle.instance.unitManager.players;
        var other = pilots.Find(static pilot => pilot != Pilot)!;
        other.skillManager.ActiveSkill!.CoolDownImmediately();
        (other.aiManager.skillTarget, other.aiManager.targetPosition) = (foes[0], foes[0].Position);
        friend = other.GirlID;
        return new PlayerSkillControl(pilots);
    }

    public void TradeBlows()
    {
        HoldTrigger();
        // Must pass the same key, this, with which Welcome disabled the AI.
        foes.ForEach(foe => foe.aiManager.RemoveDisable(this));
    }

    public void Fight()
    {
        TradeBlows();
        Run(HandMarksRound());
        Cast(Helper);
    }

    /// <summary>
    /// A weapon of shorter reach than 16 draws both foes in by the difference. With a rangeX of 10,
    /// closer is -6 and they stand at 10 and 24; with 20, or with no range data, it is 0 and they
    /// stay at 16 and 30.
    /// </summary>
    protected override void OnCreate()
    {
        // Keeps everybody within reach of a hook.
        var closer = MathF.Min(0, (Pilot.equipManager.weapon?.equipInfo.AttackRangeData?.rangeX ?? Places[0]) - Places[0]);
        foreach (var distance in Places)
        {
            var properties = Battle.instance.levelController.GetMonsterGongshi(Foe)!;
            var place = Pilot.Position + Vector3.UnitX * (distance + closer);
            var point = new ChuguaiData.Monsters.BornPoint { monsterID = Foe };
            var entrance = new StartMovieData { BornAction = StartMovieType.None };
            Battle.instance.unitManager.LoadMonster(point, "", place, properties, entrance, Welcome);
        }
    }

    protected override void OnStep()
    {
        if (holdsTrigger && Pilot.shootFSM is { } weapon && !weapon.GetBool(EquipParameterName.Fire))
            weapon.Fire();
    }

    private void Cast(int id)
    {
        var info = new ActionSkillInfo(id)
        {
            InjuryData = new InjuryData { powers = [Power], powerRatio = 1 },
            SourceData = new SourceData { sourceType = SourceType.Driver, skillID = id, owner = Pilot },
            TriggerInfo = new TriggerInfo { beatedUnit = foes[0].Entity, damage = 100 },
        };
        var skill = ActionSkill.Create(info, Pilot.skillManager.Node, Pilot.Entity);
        skill.UnitActionData.ButtonType = BattleButtonType.Attack;
        skill.Cast();
    }

    private void Welcome(MonsterUnit? foe)
    {
        foe!.isCreating = false;
        foe.isActive = true;
        foe.Show();
        foe.aiManager.DisableAI(this, paused: false);
        // Comes last, so that IsReady counts a foe only once it is shown and its AI is off.
        foes.Add(foe);
    }

    public void AimAtFoe()
    {
        Pilot.aiManager.skillTarget = foes[0];
        // The position is taken once and does not follow a foe that moves later.
        Pilot.aiManager.targetPosition = foes[0].Position;
    }

    private static IEnumerator<Wait> CarryOut(Func<PlayerUnit, UnitCommand>[] orders)
    {
        foreach (var give in orders)
        {
            // Each order is made only when its turn comes, so one that reckons from the pilot's
            // position uses where the earlier orders left her.
            var order = give(Pilot);
            // An order still running after 1.5 seconds of battle time is not cancelled; the next
            // is simply given on top of it.
            var latest = Battle.Time + 1.5f;
            order.Excute();
            yield return Wait.Until(() => !order.running || Battle.Time > latest);
        }
    }

    private IEnumerator<Wait> HandMarksRound()
    {
        const float pause = 1.6f;
        while (true)
        {
            foes[0].buffManager.Add(BadMark, Pilot.Entity);
            for (var layer = 0; layer < Layers; layer++)
                Pilot.buffManager.Add(GoodMark, Pilot.Entity);
            Pilot.buffManager.Add(BadMark, foes[0].Entity);
            // The loop has no end, so this wait is what hands control back to the game between
            // rounds.
            yield return Wait.Seconds(pause);
        }
    }
}

using System.Text;
using Tideward.Debugging;

namespace Tideward.Tests.Support;

/// <summary>
/// A minute of fighting in which a pilot meets all that gear answers to, at the same moments each time. Its story holds what came of
/// it, so whatever makes no difference to anybody leaves it as it was.
/// </summary>
public sealed class StagedMinute
{
    private const int Stage = 40107, Plan = 99_000, Seed = 7;

    /// <summary>One that dodges, one that pushes, and an elite; then a boss, and one more that dodges.</summary>
    private const int Dodger = 2721, Pusher = 2221, Elite = 2010, Boss = 2101;

    private const int Stun = 1, Slow = 450072, Fire = 1190301;

    /// <summary>What a monster gives itself, for good.</summary>
    private const int Note = 283001;

    /// <summary>What her comrade gives her, and only time takes away: for 15 and for 6 s.</summary>
    private const int Bell = 150401, ClearWay = 120201;
    private const float LightBlow = 35, HeavyBlow = 60, Crash = 200;
    private const int Volley = 40;

    /// <summary>The fight goes on for as long as it is watched: nobody falls before her time.</summary>
    private const int Endurance = 10_000_000;

    private const float Glance = 0.25f, Frame = 1 / 60f, Weak = 0.4f, Rested = 0.6f;

    private readonly (float Second, Action Deed)[] deeds;
    private readonly StringBuilder story = new();
    private readonly Dictionary<int, float> gifts = [];
    private Battle battle = null!;
    private Vector3 home;
    private int frames, next;
    private bool isFiring = true;

    public StagedMinute() => deeds =
    [
        (0.5f, () => Give(Bell, Comrade)),
        (1, () => Strike(Enemy, Wearer, LightBlow)),
        (2, () => Strike(Enemy, Wearer, HeavyBlow)),
        (3, () => Give(Slow, Enemy)),
        (4, () => Enemy.buffManager.Add(Note, Enemy.Entity)),
        (5, () => Cast(Wearer)),
        (8, () => Give(Stun, Enemy)),
        (9, () => Give(ClearWay, Comrade)),
        (10, () => Hold(Key.D, true)),
        (11, () => Hold(Key.D, false)),
        (11.1f, () => Hold(Key.A, true)),
        (12, () => Hold(Key.A, false)),
        (12, () => Give(Fire, Enemy)),
        (13, () => Cast(Wearer)),
        (13.5f, () => Give(Fire, Enemy)),
        (15, () => Leave(Wearer, 0.55f)),
        (15.5f, () => Strike(Enemy, Wearer, HeavyBlow, share: 0.1f)),
        (16, () => Cast(Comrade)),
        (17, () => Enemy.buffManager.Add(Stun, Wearer.Entity)),
        (18, () => Give(Fire, Enemy)),
        (20, () => Cast(Wearer)),
        (21, () => Leave(Enemy, 0.08f)),
        (22, TradeBlows),
        (24, () => Give(Fire, Enemy)),
        (25.5f, () => Enemy.buffManager.Add(Fire, Wearer.Entity)),
        (26, () => Fell(Wearer)),
        (26.5f, () => Tire(Wearer)),
        (27, () => Fell(Comrade)),
        (28, () => Cast(Wearer)),
        (28.5f, ComeBack),
        (29, () => Fell(Wearer)),
        (33.5f, ComeBack),
        (34, TradeBlows),
        (35, () => Leave(Comrade, 0.2f)),
        (35.1f, () => Strike(Enemy, Comrade, LightBlow)),
        (36, () => Give(Slow, Enemy)),
        (36, () => Shoot(false)),
        (36.8f, () => Hold(Key.D, true)),
        (37, () => Strike(Enemy, Wearer, Crash)),
        (38, () => Hold(Key.D, false)),
        (38, () => Shoot(true)),
        (38, () => Enemy.buffManager.Add(Note, Enemy.Entity)),
        (38.5f, () => Tire(Wearer)),
        (42, () => Cast(Comrade)),
        (43, () => Cast(Wearer)),
        (45, TakeTurns),
        (50, () => Comrade.DieCompel(Enemy, isExplode: false, immediately: false)),
        (52, () => Cast(Wearer)),
        (56, () => Strike(Enemy, Wearer, HeavyBlow, share: 2)),
        (60, () => Hold(Key.J, false)),
    ];

    public bool IsOver => next == deeds.Length;

    /// <summary>Who stood where with how much life, energy and shots, four times a second.</summary>
    public string Story => story.ToString();

    /// <summary>The seconds for which she had each of her comrades' gifts.</summary>
    public IReadOnlyDictionary<int, float> Gifts => gifts;

    private BaseUnit Wearer => battle.unitManager.players[0];

    private BaseUnit Comrade => battle.unitManager.players[1];

    private BaseUnit Enemy => battle.unitManager.enemys.First(unit => !unit.isDead);

    /// <summary>The fight of <see cref="OwnSquad"/>: two groups in one plan, as strong as on a stage for pilots of its level.</summary>
    public static TrialSortie Sortie()
    {
        DataCenter.Data.Stages[Stage] = new() { Id = Stage, CompleteCount = 1 };
        var plan = new ChuguaiData { ID = Plan, MonstersList = [Group(Dodger, Pusher, Elite), Group(Boss, Dodger)] };
        DatasManager.ReceiveFromBaseDatas([DatasManager.Gets<ChuguaiData>().Where(row => row.ID != Plan).Append(plan).ToArray()]);
        var script = new StagePartData { scene = "FieldWasteland", winCond = StagePartData.WinCond.None };
        script.Nodes.AddRange(
            new StagePartData.Monsters { ChuguaiID = Plan }, new StagePartData.Delay { Sec = float.MaxValue });
        return new(DatasManager.Get<StageData>(Stage)!, Squads.Of(OwnSquad.Team)) { Script = script };
    }

    public static void Hold(Key key, bool on)
    {
        if (on)
            InputFeed.Press(key);
        else
            InputFeed.Release(key);
    }

    /// <summary>A weapon that has charged is let go of.</summary>
    public static void PullTrigger(BaseShootFSM weapon) =>
        Hold(Key.J, !(weapon.HasAccumulatingState && weapon.AccumulatingRatio >= 0.999f));

    /// <summary>To be called before each frame, from the first one on.</summary>
    public void Watch(Battle fought)
    {
        battle = fought;
        if (IsOver || !battle.levelController.IsLevelRunningAndNoTimePaused || (frames == 0 && battle.unitManager.enemys.Count < 3))
            return;
        if (frames == 0)
        {
            Rng.Seed(Seed);
            home = Wearer.Position;
        }

        var second = frames++ * Frame;
        if (isFiring)
            PullTrigger(Wearer.equipManager.AttackFSMs[0]);
        foreach (var unit in battle.unitManager.allUnits)
            Strengthen(unit);
        foreach (var gift in Wearer.buffManager.buffs.Where(buff => buff.ID is Bell or ClearWay))
            gifts[gift.ID] = gifts.GetValueOrDefault(gift.ID) + Frame;
        while (!IsOver && deeds[next].Second <= second)
            deeds[next++].Deed();
        if (frames % (int)(Glance / Frame) == 0)
            Look();
    }

    private static ChuguaiData.Monsters Group(params int[] monsters) => new()
    {
        BornAction = BornActionType.Idle,
        RelatedType = RelativeMode.ToPlayer,
        BornPoints = [.. monsters.Select((id, place) => new ChuguaiData.Monsters.BornPoint { monsterID = id, X = 10 + 4 * place })],
    };

    private static void Leave(BaseUnit unit, float share) => unit.HPData.SetCurrentHP((int)(unit.HPData.MaxHP * share));

    private static void Tire(BaseUnit pilot) => pilot.skillManager.ActiveSkill!.Power = 0;

    /// <summary>By the formula, with the attacker's own attack, or else exactly this share of the victim's life.</summary>
    private static void Strike(BaseUnit attacker, BaseUnit victim, float weight, float share = 0)
    {
        var blow = new DamageEffect.DamageEffectData
        {
            sourceUnit = attacker,
            sourceData = new SourceData { owner = attacker },
            powerLevel = weight,
            directDamage = share > 0,
        };
        blow.SetPower(attacker.propertys, share > 0
            ? new InjuryData { extraAttack = (int)(victim.HPData.MaxHP * share) }
            : new InjuryData { powers = [1] });
        DamageEffect.Deal(blow, victim);
    }

    private void Cast(BaseUnit pilot)
    {
        pilot.aiManager.target = Enemy;
        pilot.skillManager.ActiveSkill!.CoolDownImmediately();
        pilot.skillManager.CastSkill(0);
    }

    private void Strengthen(BaseUnit unit)
    {
        if (unit == Wearer)
        {
            if (unit.HPData.HpRatio < Weak && !unit.isDead)
                Leave(unit, Rested);
        }
        else if (unit.HPData.MaxHP < Endurance)
        {
            unit.HPData.AddMaxHp(Endurance);
            unit.HPData.Reset();
        }
    }

    /// <summary>Nothing staggers her while she fires.</summary>
    private void Shoot(bool on)
    {
        isFiring = on;
        Hold(Key.J, on);
    }

    private void Give(int buff, BaseUnit giver) => Wearer.buffManager.Add(buff, giver.Entity);

    /// <summary>Her weapon's recoil may have thrown her off the field.</summary>
    private void ComeBack() => Wearer.GroundPosition = home;

    /// <summary>With all of them, and so many that a small change of a chance shows.</summary>
    private void TradeBlows()
    {
        foreach (var enemy in battle.unitManager.enemys.ToArray())
        {
            for (var blow = 0; blow < Volley && !enemy.isDead; blow++)
            {
                Strengthen(Wearer);
                Strike(Wearer, enemy, weight: 1);
                Strike(enemy, Wearer, weight: 1);
                story.Append($"{Wearer.HPData.HP} {enemy.HPData.HP}\n");
            }
        }
    }

    private void Fell(BaseUnit killer) => Strike(killer, Enemy, HeavyBlow, share: 2);

    /// <summary>Everybody is at the helm once, and she is the last.</summary>
    private void TakeTurns()
    {
        foreach (var _ in battle.unitManager.players)
            battle.unitManager.playerManager.ChangeToNextPlayer();
    }

    private void Look()
    {
        foreach (var unit in battle.unitManager.allUnits)
        {
            story.Append($"{unit.Node.Name} {unit.Position:0.0} {unit.HPData.HP}/{unit.HPData.MaxHP} {unit.HPData.shieldValue:0} ")
                .Append($"{unit.skillManager.ActiveSkill?.Power:0.0} {unit.equipManager.weapon?.FSM?.BulletNumber}\n");
        }
    }
}

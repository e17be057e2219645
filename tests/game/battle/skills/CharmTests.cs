/*
 * Puts the skills of chest accessories and suits on a pilot in staged battles and checks that
 * their special effects are announced, change a fight or reach comrades. Skill ids come from the
 * loaded tables, EffectsOf turns them into effect rows, and CreateSkills or a worn item brings
 * them into battle before their triggers are provoked. The tests edit table rows in place, so a
 * row must be changed before the fight that depends on it.
 */
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

/// <summary>The charms on a mecha's chest have an effect, and so have whole suits.</summary>
public sealed class CharmTests : BattleTest
{
    /// <summary>
    /// The fight is a script that provokes one trigger after another, and the last assertion names
    /// each effect that was not announced.
    /// </summary>
    [Fact]
    public void Every_charm_has_its_say_in_a_long_fight()
    {
        const int Stunned = 1, Burning = 1190301, Gift = 210301;
        int[] charms = [.. DatasManager.Gets<WidgetData>()
            .Where(row => row.EquipType == EquipType.Accessory).SelectMany(row => row.FeatureSkill)];
        // Without this count, an empty accessory table would leave nothing to check and the test
        // would pass.
        Assert.Equal(16, charms.Length);
        var effects = EffectsOf(charms).Where(row => row.EffectTriggerEvent != EffectTriggerEvent.None).ToList();
        // Chance is taken out before the skills exist, so a silent effect cannot be blamed on an
        // unlucky draw.
        Define(effects.Select(Certain).ToArray());
        StartEmpty(Mio, Oda);
        var fired = new HashSet<int>();
        // The listener comes before CreateSkills, so effects announced while the skills are being
        // created are noted too.
        Pilot.eventDispatcher.AddListener(UnitEvent.TRIGGER_SPECIAL_EFFECT, news => fired.Add(news.skillSpecialEffectID));
        Pilot.skillManager.CreateSkills(charms);
        var target = Toughen(Spawn(Reefer, Pilot.Position.X + 14, Pilot.Position.Z));

        Units.playerManager.ChangeToNextPlayer();
        Units.playerManager.ChangeToNextPlayer();
        Hurt(Pilot, 10, by: target);

        // One charm sends the first fire back, and another shakes off the second.
        Pilot.buffManager.Add(Burning, target.Entity);
        Pilot.buffManager.Add(Burning, target.Entity);
        // This buff comes from the comrade, while both fires came from the enemy.
        Pilot.buffManager.Add(Gift, Units.players[1].Entity);
        target.buffManager.Add(Stunned, Pilot.Entity);
        Units.SetAutoFight(true);
        Seconds(1);
        Units.SetAutoFight(false);
        // The end of a wave is announced by hand, since the script plays no wave to its end.
        Level.eventDispatcher.DispatchEvent(BattleEvent.CREATE_MONSTER_WAVE_OVER);
        Seconds(7);
        // The cool-down is ended and a target set first, so that neither can stand in the way of
        // the cast.
        Pilot.skillManager.ActiveSkill!.CoolDownImmediately();
        Pilot.aiManager.target = target;
        Pilot.skillManager.CastSkill(0);
        Seconds(5);
        Hurt(Spawn(Hermit, 30), 1_000_000);
        // Her own lethal blow comes last because the earlier steps need her alive.
        Hurt(Pilot, 1_000_000, by: target);
        Seconds(1);
        Assert.Empty(
            effects.Select(row => $"{row.ID} {row.Name}")
                .Except(fired.Select(id => $"{id} {DatasManager.Get<SkillSpecialEffectData>(id)!.Name}")));
    }

    /// <summary>All listen in each fight, so that the same lots are drawn, but only one at a time has its effect.</summary>
    [Fact]
    public void Each_charm_makes_a_difference_by_itself()
    {
        var charms = DatasManager.Gets<WidgetData>().Where(row => row.EquipType == EquipType.Accessory).ToList();
        int[] skills = [.. charms.SelectMany(charm => charm.FeatureSkill)];
        // Keeps the kind of each effect under its row, because StoryOf overwrites it. ToDictionary
        // throws on a repeated key, so no two skills may share an effect.
        var kinds = EffectsOf(skills).ToDictionary(effect => Certain(effect), effect => effect.AddEffectType);
        var worn = charms[0];
        // One accessory carries all the skills, so the squad wears the same things in each fight.
        worn.FeatureSkill = skills;

        var without = StoryOf([]);
        // Two fights without effects must tell the same story, or a difference later on would
        // prove nothing about a charm.
        Assert.Equal(without, StoryOf([]));
        // The query is lazy: the assertion below runs it, playing a whole fight for each skill.
        var idle = skills.Where(skill => StoryOf([skill]) == without);
        Assert.Empty(idle.Select(skill => DatasManager.Get<TrunkSkillData>(skill)!.TrunkSkillName));

        string StoryOf(int[] heard)
        {
            var live = EffectsOf(heard).ToHashSet();
            // Each row is set anew before the fight, so nothing is left over from the previous
            // one. With an empty list all kinds become None, yet the skills still listen.
            foreach (var (effect, kind) in kinds)
                effect.AddEffectType = live.Contains(effect) ? kind : AddEffectType.None;
            OwnSquad.Disband();
            OwnSquad.Join(12, 30011, 30022, 30033, 30044, worn.ID);
            OwnSquad.Join(21, 30011, 30022, 30033, 30044);
            OwnSquad.Join(15, 30011, 30022, 30033, 30044);
            Start(StagedMinute.Sortie());
            Battle.IsAutoFight = false;
            var minute = new StagedMinute();
            Until(() =>
            {
                minute.Watch(Battle.instance);
                return minute.IsOver;
            }, seconds: 100);
            Leave();
            return minute.Story;
        }
    }

    [Fact]
    public void Whatever_a_charm_or_a_whole_suit_gives_to_comrades_reaches_them()
    {
        const int Tea = 210201;
        int[] skills =
        [
            .. DatasManager.Gets<SuitData>().SelectMany(SkillsOf),
            .. DatasManager.Gets<WidgetData>().Where(row => row.EquipType == EquipType.Accessory)
                .SelectMany(row => row.FeatureSkill),
        ];
        var effects = EffectsOf(skills).ToList();
        StartEmpty(Oda, Mio);
        var (wearer, comrade) = (Pilot, Units.players[1]);
        wearer.skillManager.CreateSkills(skills);
        // The log starts after the skills are created, so buffs given at once belong to its first
        // state. Undelivered allows for them separately.
        var gifts = new GiftLog([wearer, comrade]);
        var target = Toughen(Spawn(Reefer, wearer.Position.X + 14, wearer.Position.Z));
        Assert.Contains(effects, effect => effect.SkillTriggerrPara.Contains(Tea));

        Units.SetAutoFight(true);
        // In 1800 frames the comrade is set to half her hull 30 times, and the skill is cast six
        // times, at frames 0, 300 and so on up to 1500.
        for (var frame = 0; frame < 30 * 60; frame++)
        {
            Frames();
            gifts.Look();
            // A healing effect counts only if the hull rises, which it could not do from full.
            if (frame % 60 == 0)
                comrade.HPData.SetCurrentHP(comrade.HPData.MaxHP / 2);
            if (frame % 300 != 0)
                continue;
            wearer.aiManager.target = target;
            wearer.skillManager.ActiveSkill!.CoolDownImmediately();
            wearer.skillManager.CastSkill(0);
        }

        Assert.Empty(gifts.Undelivered(wearer, effects));
    }

    /// <summary>Each of them answers something else that happens in a fight, and says so.</summary>
    [Fact]
    public void Two_pieces_of_a_suit_do_what_they_say()
    {
        const int Tern = 450012, Deckhand = 450022, Breakwater = 450062, Cormorant = 450072, Heron = 450152;
        StartEmpty(Oda, Mio);
        var (wearer, comrade) = (Pilot, Units.players[1]);
        wearer.skillManager.CreateSkills(DatasManager.Gets<SuitData>().SelectMany(suit => suit.Suit2Skills));
        var (first, second) = (Toughen(Spawn(Reefer, wearer.Position.X + 30)), Toughen(Spawn(Reefer, wearer.Position.X + 40)));
        Toughen(wearer);
        var fired = new HashSet<int>();
        wearer.eventDispatcher.AddListener(UnitEvent.TRIGGER_SPECIAL_EFFECT, news => fired.Add(news.skillSpecialEffectID));

        Strike(first, wearer);
        Assert.Equal([Breakwater], Given(wearer));
        // No chance is more than likely.
        Until(() => Strikes(wearer, first, "附加暴击几率") && fired.Contains(Heron), seconds: 0.5f);
        // Each poll lands another blow before it looks for the buff, so one failed draw does not
        // end the wait.
        Until(() => Strikes(second, wearer, "附加闪避几率") && Given(wearer).Contains(Tern), seconds: 0.5f);
        Assert.Equal([Breakwater, Tern], Given(wearer));
        Assert.Equal([[], [Cormorant]], [Given(first), Given(second)]);
        // The comrade's death adds Deckhand behind the two earlier buffs; the comparison below is
        // sensitive to their order.
        comrade.DieCompel(first, isExplode: false, immediately: false);
        Assert.Equal([Breakwater, Tern, Deckhand], Given(wearer));

        // Returns true whatever happens, so that the && in Until delivers the blow and then goes
        // on to the real question.
        bool Strikes(BaseUnit attacker, BaseUnit victim, string chance)
        {
            Strike(attacker, victim, certain: chance, of: wearer);
            return true;
        }

        static int[] Given(BaseUnit unit) =>
            [.. unit.buffManager.buffs.Select(buff => buff.Info.ID).Where(id => id is > 450000 and < 451000)];
    }

    [Theory]
    [InlineData(15, 16, true)]
    [InlineData(15, 12, false)]
    public void Two_of_the_dockyard_are_better_together(int girl, int other, bool areColleagues)
    {
        const int Crane = 450172;
        StartEmpty(Understudies.Send(girl), Understudies.Send(other));
        // Read before the skill is created, to serve as the measure for the rise.
        var attack = Pilot.propertys.GetProperty("总攻击");
        Pilot.skillManager.CreateSkills([Crane]);
        Seconds(0.1f);
        Assert.Equal(areColleagues, Pilot.propertys.GetProperty("总攻击") > attack);
    }

    private static IEnumerable<int> SkillsOf(SuitData suit) => [.. suit.Suit2Skills, .. suit.Suit4Skills, .. suit.Suit5Skills];

    /// <summary>
    /// Goes from skill to effect ids to rows, lazily, so each enumeration looks the rows up again.
    /// An id without a row is not tolerated.
    /// </summary>
    private static IEnumerable<SkillSpecialEffectData> EffectsOf(IEnumerable<int> skills) =>
        skills.SelectMany(id => DatasManager.Get<TrunkSkillData>(id)!.SkillSpecialEffectID)
            .Select(id => DatasManager.Get<SkillSpecialEffectData>(id)!);

    /// <summary>
    /// Changes the row itself and returns the same object, so it can be used inside a Select.
    /// </summary>
    private static SkillSpecialEffectData Certain(SkillSpecialEffectData row)
    {
        row.SkillTriggerProb = 1;
        return row;
    }
}

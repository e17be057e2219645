/*
 * Checks the demonstrations of the arena for effect and for completeness. Watch plays one
 * demonstration as a seeded fight of a few seconds and writes what it sees into a text, and the
 * first test compares that text with the one of a plain fight for the same section. Equal texts
 * mean that the demonstration changed nothing. The other two tests hold the names and action trees
 * on show against the enums and node types of the program, so a newly added kind fails until it is
 * shown or excused.
 */
using System.Text;
using Tideward.Debugging;

namespace Tideward.Tests.Battles;

/// <summary>
/// Each demonstration of the gallery's arena makes a difference: with it, the same fight on the same seed goes another way.
/// </summary>
public sealed class ArenaTests : BattleTest
{
    /// <summary>
    /// Watch takes 3.5 / 0.25 = 14 glances. Both numbers are exact as floats, so adding them up
    /// neither gains nor loses a round.
    /// </summary>
    private const float Length = 3.5f, Glance = 0.25f;

    [Theory]
    [InlineData(Demonstration.Weapons)]
    [InlineData(Demonstration.Skills)]
    [InlineData(Demonstration.Effects)]
    [InlineData(Demonstration.Actions)]
    [InlineData(Demonstration.Orders)]
    public void Every_demonstration_changes_its_fight(string section)
    {
        var shown = Demonstration.All().FindAll(each => each.Section == section);
        Assert.NotEmpty(shown);
        // The baseline must share the section's background: effects are measured against a plain
        // fight, actions against an exchange of blows, the rest against an arena where nothing is
        // done.
        Action<Arena> usual = section switch
        {
            Demonstration.Effects => arena => arena.Fight(),
            Demonstration.Actions => arena => arena.TradeBlows(),
            _ => DoNothing,
        };
        var expected = Watch(new Demonstration(section, "", "", usual));
        var idle = shown.FindAll(each => Watch(each) == expected);
        Assert.True(idle.Count == 0, string.Join('\n', idle.Select(each => $"{each.Name}: {each.About}")));

        static void DoNothing(Arena arena) { }
    }

    [Fact]
    public void Every_kind_of_effect_and_weapon_is_shown()
    {
        var about = Demonstration.All().Select(each => each.About).ToHashSet();
        var kinds = Enum.GetNames<AddEffectType>().Except([nameof(AddEffectType.None), nameof(AddEffectType.Summon)]);
        // GetValues returns the kinds in ascending order, so this stops at LightDamageChest and
        // asks for nothing from there on.
        var weapons = Enum.GetValues<EquipSubType>()
            .TakeWhile(kind => kind < EquipSubType.LightDamageChest)
            .Select(kind => $"{kind}");
        Assert.Empty(kinds.Concat(weapons).Except(about));
    }

    [Fact]
    public void Every_node_of_an_action_tree_is_shown()
    {
        // The first is not a setting of a row, two only write or report, and one fills the skill that it belongs to.
        Type[] unseen = [typeof(EntryAction), typeof(LogAction), typeof(DispatchActionEvent), typeof(ResetActiveSkillCD)];
        // Skill rows count from 990001 to 990999, buff rows from 990001 without an upper end.
        var trees = DatasManager.Gets<SkillEffectData>().Where(row => row.ID is > 990000 and < 991000).Select(row => row.action!)
            .Concat(DatasManager.Gets<BuffEffectData>().Where(row => row.ID > 990000).Select(row => row.action!));
        var shown = trees.SelectMany(AllOf).Select(node => node.GetType()).ToHashSet();
        var nodes = typeof(GameAction).Assembly.GetTypes()
            .Where(type => type.IsSubclassOf(typeof(GameAction)) && !type.IsAbstract);
        // Comparing with an empty text makes a failure print the names of the missing nodes.
        Assert.Equal("", string.Join(" ", nodes.Except(shown).Except(unseen).Select(node => node.Name)));

        static IEnumerable<GameAction> AllOf(GameAction node) =>
            node is ParentAction parent ? parent.childActions.SelectMany(AllOf).Prepend(node) : [node];
    }

    private static void Note(StringBuilder story, BaseUnit unit)
    {
        var weapon = unit.equipManager.weapon;
        // Numbers are rounded here, so a change below the last printed digit does not count as a
        // difference.
        story.Append($"{unit.Node.Name} {unit.Position:0.0} {unit.Direction} ")
            .Append($"{unit.HPData.HP}/{unit.HPData.MaxHP} {unit.HPData.ShieldRatio:0.00} ")
            .Append($"{unit.powerManager.power:0} {unit.rageManager.rage:0} ")
            .Append($"{unit.propertys.GetProperty(25):0} {unit.propertys.GetProperty(28):0} ")
            .Append($"{unit.BattleTime.GetTimescale():0.00} {unit.equipManager.Visible} {unit.selected} ")
            .Append($"{weapon?.currentAnimationName} {weapon?.FSM?.BulletNumber} ")
            .AppendJoin(',', unit.buffManager.buffs.Select(buff => $"{buff.Info.ID}x{buff.OverlayNumber}"))
            .Append('\n');
    }

    private string Watch(Demonstration shown)
    {
        // The first seed fixes how the battle is set up, and the second makes the play begin at
        // the same random number however many the loading has drawn.
        Rng.Seed(5);
        Start(ArenaSortie.Of(shown));
        Battle.IsAutoFight = false;
        var arena = Battle.instance.Node.Add<Arena>();
        Until(() => arena.IsReady);
        Rng.Seed(5);
        shown.Play(arena);
        var story = new StringBuilder();
        for (var time = 0f; time < Length; time += Glance)
        {
            Seconds(Glance);
            foreach (var unit in Units.allUnits)
                Note(story, unit);
            // These belong to no single unit, so Note would miss a demonstration that changes
            // nothing else.
            var lasting = Everywhere<DisplayEffect>().Count(effect => effect.IsRunning && effect.Lasts);
            story.Append($"{lasting} {Battle.instance.time[Camp.Evil]} {Hud.video.IsRunning}\n");
        }

        Leave();
        return story.ToString();
    }
}

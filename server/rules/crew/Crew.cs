namespace Tideward.Server;

/// <summary>Pilots, their mecha and their teams.</summary>
internal static class Crew
{
    /// <summary>The four that fight, and the one that supports friends.</summary>
    public const int Teams = 5;

    private const string FreeBay = "";

    /// <summary>How many levels a new pilot is behind the player, and the pilot's mecha too.</summary>
    private const int LevelsBehind = 4;

    /// <summary>What pilots are good at in the base. Each is better at one than at the others.</summary>
    private const int Natures = 5;

    public static void FormTeams(this Player player)
    {
        for (var team = 1; team <= Teams; team++)
            player.All<ProtoBattleGroup>().Add(new() { Id = team, WidgetGroups = [FreeBay, FreeBay, FreeBay, FreeBay] });
    }

    public static IEnumerable<ProtoWidgetGroup> MechaOf(this Player player, ProtoBattleGroup team) =>
        team.WidgetGroups.Where(id => id != FreeBay).Select(player.All<ProtoWidgetGroup>().Require);

    /// <summary>The strongest team first.</summary>
    public static IEnumerable<int> TeamPowers(this Player player) =>
        player.All<ProtoBattleGroup>().Select(player.PowerOf).OrderDescending();

    /// <summary>The power of the strongest team that she can send. The one that supports friends fights nowhere.</summary>
    public static int FightingPower(this Player player) =>
        player.All<ProtoBattleGroup>().Where(team => team.Id <= DataCenter.FightingTeams).Max(player.PowerOf);

    /// <summary>
    /// The pilot comes in her own mecha and takes a free bay of the first team. If she is already aboard, items come instead.
    /// </summary>
    public static void Enlist(this Player player, int pilotId)
    {
        var row = Refusal.UnlessRow<GirlData>(pilotId);
        player.Collect(pilotId, CollectTypes.Girl);
        if (player.All<ProtoGirl>().Find(pilotId) is { } known)
        {
            foreach (var goods in Stubs.BroughtBy(row, known))
                player.Receive(goods);
            return;
        }

        var level = Math.Max(1, player.Profile.Level - LevelsBehind);
        var mecha = BuildMecha(player, row, level);
        var pilot = player.All<ProtoGirl>().Add(new()
        {
            Id = pilotId,
            WidgetGroupId = mecha.Id,
            Level = level,
            StarLevel = row.BasicStarLevel,
            CurrentSKinId = row.BasicSkin,
            Skins = [row.BasicSkin],
            UsedSkillIDs = row.DefaultSkill > 0 ? [row.DefaultSkill] : [],
            Energy = row.EnergyLimit,
            TalentLayer = 1,
            NatureDic = Enumerable.Range(1, Natures).ToDictionary(
                nature => nature, nature => new GirlNature { AttrId = nature, AttrLvl = nature == row.MainNature ? 1 : 0 }),
            CreateTime = player.Now.Milliseconds,
        });
        LearnSkills(pilot);
        Power.Update(player, pilot);

        var team = player.All<ProtoBattleGroup>().Require(1);
        if (team.WidgetGroups.IndexOf(FreeBay) is >= 0 and var bay)
        {
            team.WidgetGroups[bay] = mecha.Id;
            mecha.BattleGroupId = team.Id;
        }
    }

    /// <summary>A pilot's outfit names her skills, each with the star at which she learns it.</summary>
    public static void LearnSkills(ProtoGirl pilot)
    {
        var skills = Refusal.UnlessRow<GirlSkinData>(pilot.CurrentSKinId).SkillArray;
        for (var skill = 0; skill < skills.GetLength(0); skill++)
        {
            if (skills[skill, 1] <= pilot.StarLevel)
                pilot.SkillLeveList.TryAdd(skills[skill, 0], 1);
        }
    }

    private static int PowerOf(this Player player, ProtoBattleGroup team) => player.MechaOf(team).Sum(mecha => mecha.BattlePower);

    private static ProtoWidgetGroup BuildMecha(Player player, GirlData pilot, int level)
    {
        var mecha = player.All<ProtoWidgetGroup>().Add(new() { Id = player.Ledger.NewId('g'), GirlId = pilot.ID });
        int[][] slots = [pilot.BaseEquip1, pilot.BaseEquip2, pilot.BaseEquip3, pilot.BaseEquip4];
        foreach (var (slot, equipment) in slots.Index())
        {
            var piece = player.AddPiece(equipment[0], level, WidgetQualityType.N);
            piece.WidgetGroupId = mecha.Id;
            mecha.Widgets[(WidgetType)slot] = piece.Id;
        }

        return mecha;
    }
}

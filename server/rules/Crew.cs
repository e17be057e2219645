/*
 * Sets up a player's five teams and brings in pilots. FormTeams must run before the first Enlist,
 * which looks up team 1. Enlist gives a new pilot a mecha from BuildMecha and links the records by
 * id in both directions: pilot with mecha, mecha with pieces, and mecha with team if a bay is
 * free. MechaOf and TeamPowers follow those ids back from the teams.
 */
namespace Tideward.Server;

/// <summary>Pilots, their mecha and their teams.</summary>
internal static class Crew
{
    /// <summary>The four that fight, and the one that supports friends.</summary>
    public const int Teams = 5;

    private const string FreeBay = "";

    public static void FormTeams(this Player player)
    {
        // Ids run from 1 to 5. A second call would add the teams again, as nothing here looks for
        // existing ones.
        for (var team = 1; team <= Teams; team++)
            player.All<ProtoBattleGroup>().Add(new() { Id = team, WidgetGroups = [FreeBay, FreeBay, FreeBay, FreeBay] });
    }

    /// <summary>
    /// Free bays are skipped because they name no mecha to look up; a team with none has a power of
    /// 0.
    /// </summary>
    public static IEnumerable<ProtoWidgetGroup> MechaOf(this Player player, ProtoBattleGroup team) =>
        team.WidgetGroups.Where(id => id != FreeBay).Select(player.All<ProtoWidgetGroup>().Require);

    /// <summary>The strongest team first.</summary>
    public static IEnumerable<int> TeamPowers(this Player player) =>
        player.All<ProtoBattleGroup>().Select(team => player.MechaOf(team).Sum(mecha => mecha.BattlePower)).OrderDescending();

    /// <summary>
    /// She comes in her own mecha and takes a free bay of the first team. If she is here already, items come instead.
    /// </summary>
    public static void Enlist(this Player player, int pilotId)
    {
        var row = Refusal.UnlessRow<GirlData>(pilotId);
        // Comes before the check, so a repeated pilot is noted as well.
        player.Collect(pilotId, CollectTypes.Girl);
        if (player.All<ProtoGirl>().Find(pilotId) is not null)
        {
            foreach (var goods in Goods.In(row.RepeatTransform))
                player.Receive(goods);
            return;
        }

        var mecha = BuildMecha(player, row);
        var skills = Refusal.UnlessRow<GirlSkinData>(row.BasicSkin).SkillArray;
        // Skill ids come from the first column of the skin's table and must differ, or
        // ToDictionary throws.
        var pilot = player.All<ProtoGirl>().Add(new()
        {
            Id = pilotId,
            WidgetGroupId = mecha.Id,
            Level = 1,
            StarLevel = row.BasicStarLevel,
            CurrentSKinId = row.BasicSkin,
            Skins = [row.BasicSkin],
            SkillLeveList = Enumerable.Range(0, skills.GetLength(0)).ToDictionary(skill => skills[skill, 0], _ => 1),
            UsedSkillIDs = row.DefaultSkill > 0 ? [row.DefaultSkill] : [],
            Energy = row.EnergyLimit,
            TalentLayer = 1,
            CreateTime = player.Now.Milliseconds,
        });
        Power.Update(player, pilot);

        var team = player.All<ProtoBattleGroup>().Require(1);
        // With two bays taken this gives index 2. In a full team IndexOf gives -1, and the mecha
        // stays without a team.
        if (team.WidgetGroups.IndexOf(FreeBay) is >= 0 and var bay)
        {
            team.WidgetGroups[bay] = mecha.Id;
            mecha.BattleGroupId = team.Id;
        }
    }

    private static ProtoWidgetGroup BuildMecha(Player player, GirlData pilot)
    {
        var mecha = player.All<ProtoWidgetGroup>().Add(new() { Id = player.Ledger.NewId('g'), GirlId = pilot.ID });
        int[][] slots = [pilot.BaseEquip1, pilot.BaseEquip2, pilot.BaseEquip3, pilot.BaseEquip4];
        // The position is the slot: BaseEquip1 goes under 0, BaseEquip4 under 3. Each array needs
        // at least one entry, and only its first is used.
        foreach (var (slot, equipment) in slots.Index())
        {
            var piece = player.AddPiece(equipment[0], level: 1, WidgetQualityType.N);
            piece.WidgetGroupId = mecha.Id;
            mecha.Widgets[(WidgetType)slot] = piece.Id;
        }

        return mecha;
    }
}

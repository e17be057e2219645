using Tideward.Features.Shop;

namespace Tideward.Features.Pilots;

/// <summary>What the player could do for a pilot at once.</summary>
[Flags]
public enum PilotNews
{
    None = 0,
    Level = 1,
    Star = 2,
    Skill = 4,
    Talent = 8,
    Present = 16,
}

/// <summary>Says who can grow, and how. The menu bar, the flags on the rope and the tabs of a file all ask here.</summary>
public static class PilotGrowth
{
    public static bool IsAnybodyReady => DataCenter.Data.Girls.Values.Any(pilot => Of(pilot) != PilotNews.None);

    public static PilotNews Of(ProtoGirl pilot)
    {
        var news = PilotNews.None;
        Note(PilotNews.Present, CharacterFavorable.HasPresent(pilot));

        // Shells, lunches, notes and cores are there for everybody. Only those who fight ask for them.
        if (WidgetGroupTools.BattleGroupID(pilot) is > 0 and var team
            && (team == WayUp.FirstTeam || DataCenter.GetBattleGroupCountByIndex(team) == DataCenter.TeamPlaces))
        {
            Note(PilotNews.Star, DataTools.CheckButtonOpen(ButtonOpenType.PilotRemould) && CanPay(Prices.Star(pilot)));
            Note(PilotNews.Level, DataTools.CheckButtonOpen(ButtonOpenType.PilotIntensify) && CanEat(pilot));
            Note(PilotNews.Skill, DataTools.CheckButtonOpen(ButtonOpenType.PilotSkill)
                && pilot.SkillLeveList.Keys.Any(skill => CanLearn(pilot, skill)));
            Note(PilotNews.Talent, UICommonData.AreTalentsOpen && CanLight(pilot));
        }

        return news;

        void Note(PilotNews what, bool isSo) => news |= isSo ? what : PilotNews.None;
    }

    /// <summary>The notes in the stores are enough for the skill's next level.</summary>
    public static bool CanLearn(ProtoGirl pilot, int skill) =>
        pilot.SkillLeveList.TryGetValue(skill, out var level) && CanPay(Prices.Skill(skill, level));

    private static bool CanPay(IEnumerable<Goods> costs)
    {
        var price = costs.ToList();
        return price.Count > 0 && price.TrueForAll(cost => cost.IsHeld);
    }

    /// <summary>The lunches in the stores are enough for a whole level.</summary>
    private static bool CanEat(ProtoGirl pilot) => pilot.Level < DataCenter.Data.User.Level
        && UGUITools.GetGirlLevelData(pilot.Id, pilot.Level) is { UpgradeExp: > 0 and var need }
        && CrewNeeds.Lunches >= need - pilot.Exp;

    private static bool CanLight(ProtoGirl pilot) => TalentTools.TalentsOf(TalentTools.ReachedLayer(pilot)).Any(talent =>
        !DataTools.JugeTalentActive(pilot, talent) && TalentTools.IsReady(pilot, talent) && CanPay(Prices.Talent(talent, pilot.Id)));
}

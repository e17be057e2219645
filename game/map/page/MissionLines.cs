using static Tideward.Data.DataTools;

namespace Tideward.Map;

/// <summary>Where the player stands in the four mission lines, and how much bounty she has earned.</summary>
/// <param name="Lines">In the order of the rows: attack, protection, defence, command.</param>
public sealed record MissionStand((int Level, int Exp)[] Lines, int Bounty)
{
    public static MissionStand Now()
    {
        var player = DataCenter.Data.User;
        return new(
            [
                (player.AttackLevel, player.AttackExp), (player.ProtectLevel, player.ProtectExp),
                (player.DefenceLevel, player.DefenceExp), (player.LeaderLevel, player.LeaderExp),
            ],
            DataTools.GetBountsValue());
    }
}

/// <summary>
/// What a mission that was played on a map has brought: the player's mission lines and the bounty, or a higher limit.
/// </summary>
public sealed class MissionLines : Component
{
    private const int PromotionText = 10011701;
    private const float CountSeconds = 1;

    [Part] private Node bars = null!, bounty = null!;
    [Part] private Label limitText = null!;

    public void Show(StageData stage, MissionStand before)
    {
        var (now, curve) = (MissionStand.Now(), DatasManager.DataUtils.randomMissionExpTool);
        foreach (var (place, row) in bars.Children.Index())
        {
            var (old, reached) = (before.Lines[place], now.Lines[place]);
            var bar = row.Require<ExperienceBar>("line");
            bar.Show(curve, old.Level, old.Exp);
            bar.FillTo(reached.Level, reached.Exp);
            var gained = curve.GetDeltaAccumulateExp(old.Level, old.Exp, reached.Level, reached.Exp);
            row.Require<Label>("gain").Text = bar.IsAtTop ? "MAX" : gained > 0 ? $"+{gained}" : "";
        }

        var isPromotion = stage.SceneType == SceneType.PromotionMission;
        limitText.Text = isPromotion
            ? GetLanguageString(PromotionText, LimitAt(before.Lines[0].Level), LimitAt(now.Lines[0].Level))
            : "";
        bounty.Active = !isPromotion;
        bounty.Require<Label>("gain").Text = now.Bounty > before.Bounty ? $"+{now.Bounty - before.Bounty}" : "";
        Tween.Count(before.Bounty, now.Bounty, CountSeconds, count => bounty.Require<Label>("count").SetNumber(count, "N0"))
            .InRealTime().On(this);
    }

    private static string LimitAt(int level) => $"Lv.{DatasManager.TryGet1<RandomMissionLevelData>(level)?.LevelLimit}";
}

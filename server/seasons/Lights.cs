/*
 * Sets the lottery season of the lamps apart by its shop, tokens, points and fights, while its
 * stage class is tied to the same season row.
 */
namespace Tideward.Server;

/// <summary>沉城燈火: twelve street lamps to light, and three strings of bulbs to win.</summary>
internal sealed class Lights() : LotterySeason(SeasonMissions.Lights)
{
    private const int YellowLantern = 4002, GlassLantern = 4003, ChangeShop = 21;

    public override int Points => DataTools.GetSystemId("雷沃祖之影活动点数");

    public override int FreeFights => DataTools.GetSystemId("九条每日挑战次数");

    /// <summary>
    /// Single throws unless the setting holds exactly one kind of goods.
    /// </summary>
    public override Goods ExtraFight => Goods.In(DataTools.GetSystemDatas<int>("九条改版购买挑战次数")).Single();

    protected override int[] Shops => [ChangeShop];

    public override int[] Tokens => [YellowLantern, GlassLantern];
}

internal sealed class LightsStage() : LotteryStage(SeasonMissions.Lights, SceneType.RevozudShadow);

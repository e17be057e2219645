namespace Tideward.Server;

/// <summary>校外教學: ten lessons and five drills, of which the player fights a few a day, and three boxes to empty.</summary>
internal sealed class Training() : LotterySeason(SeasonMissions.Training)
{
    private const int GateShop = 2015;

    public override int Points => DataTools.GetSystemId("模拟训练点数");

    public override int FreeFights => DataTools.GetSystemId("模拟训练活动每日次数");

    public override Goods ExtraFight => Goods.In(DataTools.GetSystemDatas<int>("模拟训练购买挑战次数")).Single();

    protected override int[] Shops => [GateShop];

    public override int[] Tokens => [DataTools.GetSystemId("模拟训练道具")];

    public override bool IsCounted(ProtoActivity season, ActivityRevozudData mission) => true;
}

internal sealed class TrainingStage() : LotteryStage(SeasonMissions.Training, SceneType.KelpraCollab);

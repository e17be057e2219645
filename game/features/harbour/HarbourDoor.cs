namespace Tideward.Features.Harbour;

public sealed class HarbourDoor() : Door(ButtonOpenType.Base)
{
    private const int BaseLevelText = 10013145;
    private const int BaseDateText = 10013146;
    private const int EnterSound = 100240000, EnginesSound = 900090000;

    /// <summary>
    /// A full store or a finished order or build, a pilot who wants something, or a base that stands still, be it for want of supplies,
    /// of people or of sleep, as long as she can help it. Before that, a room that can be repaired.
    /// </summary>
    public override bool IsLit => Repairs.IsWaiting
        || BaseCarManager.Need().Way != SupplyWay.None
        || DataCenter.Data.MCVRoomsDic.Values.Any(room =>
            IsFull(room) || RoomHint.StateOf(room) is HintState.BuildComplete or HintState.OrderReady or HintState.IntelReady)
        || RoomHint.StateOfBridge() == HintState.BuildComplete
        || BaseCarManager.GetGirlsWhoWait().Count > 0;

    public override bool NeedsWholeMecha => true;
    public override int MenuBarIndex => 2;

    /// <summary>The base begins with the event in which it is repaired, which has a level and a date of its own.</summary>
    private static string? Objection
    {
        get
        {
            if (EventOpening.GetActivityListData(ActivityType.BaseCarPrelude) is not { } repair)
                return null;
            if (int.TryParse(repair.ActivityOpenLimitPara, out var level) && !DataTools.CheckLevelOpenState(level))
                return DataTools.GetLanguageString(BaseLevelText, level);

            var opening = Timestamps.WindowNow(repair.ActivityOpenTime, repair.ActivityCloseTime).Opens;
            return DataCenter.Data.ServerTime > opening
                ? null
                : DataTools.GetLanguageString(BaseDateText, opening);
        }
    }

    /// <summary>Its rooms, also those that she has yet to build.</summary>
    public override IEnumerable<Source> SourcesOf(int item) =>
        BaseCarManager.RoomsThatMake(item, DataCenter.Data.MCVRoomsDic.Values.Select(BaseRules.LevelRow).OfType<MCVUpgradeData>())
            .Select(room => new Source(SourceKind.Crew, room))
            .Concat(BaseCarManager.RoomsThatMake(item, DatasManager.Gets<MCVUpgradeData>())
                .Select(room => new Source(SourceKind.Crew, room, IsLater: true)));

    public override void Open()
    {
        if (Objection is { } objection)
            UGUITools.Tell(objection);
        else if (DataCenter.Data.User.IsCompletedMCVPreTask)
            GoAboard();
        else
            Game.instance.Run(BaseCarRepairPage.Enter());
    }

    /// <summary>Whether a room stands still until the player collects. She can't, while the stores hold no more.</summary>
    private static bool IsFull(ProtoMCVRoom room) => BaseCarManager.StateOf(room).IsOver
        && (room.ProduceSourceInfo is null || BaseCarManager.GetOrderWithSourceRoom().Contains(room.RoomPos));

    private static void GoAboard()
    {
        Game.Play(EnterSound);
        Game.Play(EnginesSound);
        OLUIPage.ShowPage<BaseCarPage>();
    }
}

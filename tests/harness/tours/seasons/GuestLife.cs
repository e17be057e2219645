/*
 * Plays a day of the guest harbour event through server requests: Arrive sets the number of fights
 * and asks for the event's state, Fight uses up one try per call, and Spend lays out what is left.
 * Choices are made from Model, and where one step depends on another, the result of Deeds.Do
 * decides whether to go on. Arrive has to come first, because later steps read entries such as
 * Visit without a null check. In Spend the order matters too: sweeps and strengthening come before
 * the task rewards are fetched, and shopping comes last.
 */
namespace Tideward.Harness.Tours;

/// <summary>The guest harbour: its boss, the next stages, a sweep with what energy is left, and the rounds of its rooms.</summary>
internal sealed class GuestLife(TourDeeds deeds) : SeasonLife(deeds, row: 21, shops: 2016)
{
    private const int FightsADay = 6, PiecesADay = 3;

    private int left;

    /// <summary>
    /// A task without a row in the task table is left out, so the lookup of its text finds one. Any
    /// status but 0 counts as done, whether or not the reward has been fetched.
    /// </summary>
    public override IEnumerable<(string Name, bool IsDone)> Tasks => Model.protoTaskDic.Values
        .Where(task => DatasManager.TryGet1<TaskData>(task.TaskId) is not null)
        .Select(task => (DatasManager.Get<TaskData>(task.TaskId)!.TaskDesc, task.Status != 0));

    private static ProtoVestaBase Visit => Model.protoVestaBase!;

    private static ProtoVestaChapter? AreaOf(int area) => Model.protoVestaChapterDic.GetValueOrDefault(area);

    /// <summary>The stages that the player has the energy for, the hardest last.</summary>
    private static IEnumerable<VestaStageData> Stages => DatasManager.Gets<VestaStageData>()
        .Where(stage => stage.IsOpen(AreaOf) && stage.EnergyCost <= VestaVisit.EnergyNow.Value)
        .OrderBy(stage => stage.Level).ThenBy(stage => stage.ID);

    public override void Arrive()
    {
        left = FightsADay;
        Deeds.Do(ServerManager.GetProtoVestaBaseInfo());
        for (var area = 1; area <= VestaVisit.Areas; area++)
            Deeds.Do(ServerManager.GetProtoVestaChapterInfo(area));
        Deeds.Do(ServerManager.GetVestaGirlsInfo());
        Deeds.Do(ServerManager.GetProtoVestaTechRoomInfo());
        Deeds.Do(ServerManager.GetAreaRepairInfo());
        Deeds.Do(ServerManager.GetCurGacyaInfo(BikiniGacyaType.VestaLimitedPool));
    }

    /// <summary>
    /// A call takes one from the count even if no battle comes of it, so at most six calls a day
    /// get past the first check. The boss goes first; after him the easiest stage without a mark
    /// whose battle the server accepts.
    /// </summary>
    public override bool Fight() => left-- > 0 && (FightBoss()
        || Stages.Any(stage => AreaOf(stage.Chapter).MarkOf(stage.Level, stage.Order) == 0 && Fight(stage)));

    public override void Spend()
    {
        // Hardest first, so that the energy goes there before easier stages get any. The list is
        // made before the first sweep, so the count is worked out again for each stage: with 40
        // energy, a cost of 20 and 5 battles left, it is 2.
        foreach (var stage in Stages.Reverse())
        {
            if (AreaOf(stage.Chapter).MarkOf(stage.Level, stage.Order) == TourDeeds.AllStars)
                Deeds.Do(ServerManager.VestaSweepStage(
                    stage.Chapter, stage.Level, stage.Order,
                    Math.Min(VestaVisit.EnergyNow.Value / stage.EnergyCost, stage.BattlesLeft(AreaOf(stage.Chapter)))));
        }

        // Pieces are strengthened only while a task still asks for it, and before Fetch, so that
        // its reward can be collected in the same visit.
        if (Model.protoTaskDic.Values.Any(task => task.Status == 0
            && DatasManager.TryGet1<TaskData>(task.TaskId)?.TaskType == TaskType.PiecesStrengthened))
            Deeds.Strengthen(PiecesADay);
        Fetch();
        Entertain();
        Repair();
        // Draws until one is refused; the request itself is the condition, so the body stays
        // empty.
        while (Deeds.Do(ServerManager.GacyaRaffleAction(BikiniGacyaType.VestaLimitedPool, isSingle: false)))
        {
        }

        GoShopping();
    }

    private bool FightBoss()
    {
        if (Visit.ChallengedTimes < 1 || VestaVisit.BossOf(Model.ServerLocalTime.DayOfWeek) is not { } boss)
            return false;
        // The difficulty counts from 0 in the list of stages but from 1 in the request. A boss
        // without an entry gives 0: the first stage, sent as difficulty 1.
        var difficulty = Visit.LimitBossDic.GetValueOrDefault(boss.ID);
        var stage = DatasManager.Get<StageData>(boss.Stages()[difficulty])!;
        return Deeds.Do(ServerManager.VestaBossBattleStart(boss.ID, difficulty + 1, stage.ID, stage.BattleID[0], TourDeeds.Team))
            && Deeds.Do(ServerManager.VestaBossBattleEnd(true, TourDeeds.AllStars, TourDeeds.Foes, 0, 0, TourDeeds.Skills, 0));
    }

    private bool Fight(VestaStageData stage) =>
        Deeds.Do(ServerManager.VestaBattleStart(
            stage.Chapter, (byte)stage.Level, stage.Order, stage.StageID,
            DatasManager.Get<StageData>(stage.StageID)!.BattleID[0], TourDeeds.Team))
        && Deeds.Do(ServerManager.VestaBattleEnd(true, TourDeeds.AllStars, TourDeeds.Foes, 0, 0, TourDeeds.Skills, 0));

    private void Fetch()
    {
        foreach (var stars in VestaVisit.StarPrizes(AreaOf).ToList())
            Deeds.Do(ServerManager.RecieveAreaStarsAward(stars.ID));
        // Status 1 is a finished task whose reward is still to be fetched. The list is copied
        // first, so that a reply that changes the tasks can't disturb the loop.
        foreach (var task in Model.protoTaskDic.Values.Where(task => task.Status == 1).ToList())
            Deeds.Do(ServerManager.GetRecieveTaskReaward(DatasManager.Get<TaskData>(task.TaskId)!.TaskGroup, task.TaskId));
    }

    /// <summary>Water for the waiting room, orders on its chairs, and envelopes for the visitors.</summary>
    private void Entertain()
    {
        if (Owned(TechRoom.Water) is { Count: > 0 } water)
            Deeds.Do(ServerManager.AddTechRoomExp(water));
        var room = Model.protoVestaTechRoom!;
        foreach (var chair in room.ResearchInfo.Values.OrderBy(chair => chair.ID).ToList())
        {
            // An order on the chair has to be completed before a new one is placed; if that is
            // refused, the chair keeps it.
            if (chair.OrderID != TechRoom.NoOrder && !Deeds.Do(ServerManager.CompleteTechOrder(chair.ID)))
                continue;
            // Tries the orders from the end of the table and stops at the first that is accepted.
            // Level, remaining number and costs are checked before the request, and if no order
            // passes, the chair stays empty.
            _ = DatasManager.Gets<VestaTechData>().Reverse()
                .Any(order => order.LevelLimit <= room.Level && TechRoom.Left(Model.protoVestaTechRoom!, order) > 0
                    && Goods.In(order.CostItem).All(cost => DataTools.GetItemNum(cost.Id) >= cost.Count)
                    && Deeds.Do(ServerManager.PlaceTechRoomOrder(chair.ID, order.ID)));
        }

        foreach (var pilot in GuestPilots.All)
        {
            var gifts = GuestPilots.MostGifts(DataTools.GetVestaLikeability(pilot), DataTools.GetItemNum(GuestPilots.Gift));
            if (gifts > 0)
                Deeds.Do(ServerManager.GiveGiftsToVestaGirl(pilot, gifts));
            // The states are read after the gifts are given, so a stage that these gifts have just
            // reached can be claimed at once.
            foreach (var stage in GuestPilots.StagesOf(pilot)
                .Where(stage => GuestPilots.StateOf(stage) == GuestPilots.StageState.Reached))
                Deeds.Do(ServerManager.RecieveVestaLikeabilityAward(pilot, stage.ID));
        }

        foreach (var talent in DatasManager.Gets<MCVTechTreeData>().Where(node => node.TechType == MCVTechTreeData.GuestTalent))
            Deeds.Do(ServerManager.TechTreeNodeLevelUp(talent.ID));
    }

    private void Repair()
    {
        if (AreaRepairs.OpenAreaAt(Model.UTCServerTime) is { } area
            && Owned(DataTools.GetSystemDatas<int>("VestaDonationItem")) is { Count: > 0 } material)
            Deeds.Do(ServerManager.DonateAction(area.ID, material));
        foreach (var repaired in AreaRepairs.Unclaimed(
            Visit, each => Model.protoVestaAreaRepair!.AreaRepairInfo.GetValueOrDefault(each.ID)).ToList())
            Deeds.Do(ServerManager.RecieveAreaRepairAward(repaired.ID));
        // Runs after the donation, so that its points can count. A step is due as soon as its
        // points are met exactly: 100 donated claims a step of 100, unless its ID is already
        // flagged.
        foreach (var step in DatasManager.Gets<VestaDonationLevelData>()
            .Where(step => !Visit.ShopAwardFlag.Contains(step.ID) && step.Point <= AreaRepairs.Donated(Visit)))
            Deeds.Do(ServerManager.RecieveShopAward(step.ID));
    }

    /// <summary>
    /// Maps each item to the whole amount owned and drops those she has none of, so the result may
    /// be empty and callers check Count before they send it. An owned item that is listed twice
    /// would throw.
    /// </summary>
    private static Dictionary<int, int> Owned(IEnumerable<int> items) => items
        .Where(item => DataTools.GetItemNum(item) > 0).ToDictionary(item => item, DataTools.GetItemNum);
}

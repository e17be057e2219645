namespace Tideward.Server;

/// <summary>Makes the records of a player who logs in for the first time, from the starting kit of the tables.</summary>
internal static class NewPlayer
{
    private const int NoviceTasksOpen = 1;
    private const int SevenDays = 7;

    /// <summary>More than there are, so that a new lesson is skipped with the others.</summary>
    private const int GuideGroups = 99;

    private const int BeyondLastGuideStep = 99;

    public static void Equip(Player player, bool skipTutorial)
    {
        var kit = DatasManager.Gets<StartingKitData>().Single();
        var now = player.Now;
        player.All<ProtoPlayer>().Add(new()
        {
            Level = 1,
            AttackLevel = 1,
            DefenceLevel = 1,
            ProtectLevel = 1,
            LeaderLevel = 1,
            CreateTime = now.Milliseconds,
            SevenLoginJoinTime = now.Milliseconds,
            BirthDay = now.WallClock.Date,
            BgGirlId = kit.Pilots[0],
            PlayerTitle = DatasManager.Gets<BountyLevelData>().FirstOrDefault()?.ID ?? 0,
            FunctionVal = NoviceTasksOpen,
            // The first recruit is always a new pilot.
            RecruitValue = Settings.RecruitPoints - 1,
            OpenedRecruitQueueNum = 1,
            OpenedBuildQueueNum = 1,
            Guides = Enumerable.Range(1, skipTutorial ? GuideGroups : 0).ToDictionary(group => group, _ => BeyondLastGuideStep),
        });

        player.FormTeams();
        foreach (var pilot in kit.Pilots)
            player.Enlist(pilot);
        foreach (var goods in Goods.In(kit.Goods))
            player.Stow(goods);
        for (var day = 1; day <= SevenDays; day++)
            player.All<ProtoSevenLogin>()
                .Add(new() { Id = day, SevenSigninStatus = skipTutorial ? RewardGetState.Received : default });
        foreach (var background in kit.Backgrounds.Prepend(Settings.FirstBackground))
            player.All<ProtoCG>().Add(new() { Id = background, CreateTime = now.Milliseconds });

        var first = Refusal.UnlessRow<StageData>(kit.FirstStage);
        Progress.OpenBlock(player, first.AreaID, first.AreaBlockID);
        Progress.Open(player, first);
    }
}

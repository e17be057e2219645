namespace Tideward.Map;

// One record holds the whole of a running map. It is written every few seconds of play, before a battle and after its result.
public sealed partial class NavController
{
    private readonly HashSet<int> planned = [];

    /// <summary>The squads whose last routes were shown, if they had any.</summary>
    public IReadOnlyCollection<int> Planned => planned;

    /// <summary>Stays while a battle takes the map's place.</summary>
    public static ProtoNavSceneData? navSceneData { get; private set; }

    public static string navSceneProtoBufDataPath => OwnFile("NavSceneData");

    /// <summary>What is left of every pilot of this run.</summary>
    public static Dictionary<int, ProtoGirlBattleStatus> States => navSceneData!.girlsStatus;

    /// <summary>Who has lost the last battle of this run.</summary>
    public static Loser LastLoser => navSceneData!.navStatisticsDatas switch
    {
        [.., { isLostAlone: true }] => Loser.Team,
        [.., { isLostAtHelm: true }] => Loser.Player,
        _ => Loser.None,
    };

    /// <summary>Identifies the run, so that its save is not mistaken for that of another.</summary>
    public static string RunCode => navSceneData?.navMapData.Ticks ?? "";

    private static string navTargetDataPath => OwnFile("NavTargetData");

    public static void NavSceneDataSave() => GameTools.SaveProtoBuf(navSceneProtoBufDataPath, navSceneData!);

    public static void DeleteSceneData() => DiskQueue.Delete(navSceneProtoBufDataPath);

    /// <summary>Stores the result of a battle, whichever page comes after it.</summary>
    public static void AddBattleStatic(Outcome outcome)
    {
        foreach (var (pilot, state) in outcome.Pilots)
            States[pilot] = state;
        navSceneData!.navStatisticsDatas.Add(new()
        {
            time = outcome.Seconds,
            enemyKilledNum = outcome.Tally.Kills,
            maximumDamage = outcome.Tally.HardestHit,
            skillCastTimes = outcome.Tally.Casts,
            sceneIndex = outcome.Sortie.Stage.ID,
            protoViewItems = [.. DataCenter.Data.protoView],
            isLostAlone = outcome.Loser == Loser.Team,
            isLostAtHelm = outcome.Loser == Loser.Player,
        });
        NavSceneDataSave();
    }

    /// <summary>Lets the player leave and come back.</summary>
    public void Save()
    {
        Keep();
        SystemPause(this);
    }

    /// <summary>Writes down how everything stands now. Until the map runs, there is nothing to lose.</summary>
    public void Keep()
    {
        if (workingPeriod == MapPeriod.Running)
            SaveNavSceneData(null, null);
    }

    /// <summary>
    /// A map that stands is not written down by itself, but she may have drawn routes on it. What is being told or asked just then
    /// comes again, as the save is from before it.
    /// </summary>
    private void KeepOnTheWayOut()
    {
        if (holders.All(holder => holder is Absence) && open is null)
            Keep();
    }

    /// <summary>Keeps the way of a squad for the next attempt. What the others did the last time stays known.</summary>
    public void SaveNavTargetData(NavPlayer squad)
    {
        var others = LastRoutes().Where(route => route.uniqueIndex != squad.uniqueIndex);
        GameTools.SaveByte(LastRoutesFile, others.Append(squad.WholeRoute()).ToArray());
    }

    /// <summary>Shows what squads did the last time: once for each, as from then on the player changes it.</summary>
    public void ShowLastRoutes(IEnumerable<int> squads)
    {
        var shown = squads.Where(planned.Add).ToList();
        foreach (var route in LastRoutes().Where(route => shown.Contains(route.uniqueIndex)))
            GetPlayer(route.uniqueIndex)?.LoadNavTarget([.. route.points], [.. route.lockedAIUniqueIndexs]);
    }

    internal static void BeginSave()
    {
        navSceneData = new()
        {
            navMapData = new()
            {
                playerIndex = -1,
                selectedNavPlayerIndex = -1,
                Ticks = $"{DataCenter.Data.UTCServerTime.Ticks}",
            },
        };
    }

    private string LastRoutesFile => Path.Combine(navTargetDataPath, $"{stageData.ID}");
    private string LastPackFile => $"{LastRoutesFile}_skills";

    private NavTargetData[] LastRoutes() => GameTools.LoadByte<NavTargetData[]>(LastRoutesFile) ?? [];

    /// <summary>Each player of this machine has her own.</summary>
    private static string OwnFile(string name) => Path.Combine(Folders.Writable, $"{DataCenter.Data.User.UserId}_{name}");

    /// <param name="fighting">The squad of the fight that begins with it, and its battles.</param>
    private void SaveNavSceneData(NavPlayer? fighting, List<MapBattleData>? battles)
    {
        var record = navSceneData!;
        record.navMapData = record.navMapData with
        {
            userIndex = DataCenter.Data.User.UserId,
            stageIndex = stageData.ID,
            navTimeScale = TempTimeScale,
            isStopped = IsStopped,
            navTime = navTime,
            maxUniqueIndex = maxUniqueIndex,
            playerIndex = fighting?.uniqueIndex ?? -1,
            selectedNavPlayerIndex = selected?.uniqueIndex ?? -1,
        };
        record.navCameraProtoBufData = navCameraController.Save();
        if (battles is not null)
            record.mapBattleDatas = battles;
        record.navPlayerDatas = navPlayers.ConvertAll(squad => squad.Save());
        record.navAIDatas = navAIs.ConvertAll(piece => piece.Save());
        record.navTriggerDatas = navTriggers.ConvertAll(trigger => trigger.Save());
        record.navEventDatas = navEventTriggers.ConvertAll(trigger => trigger.Save());
        record.navTriggerOnceDatas = navTriggerOnces.ConvertAll(trap => new NavTriggerOnceData { worked = trap.worked });
        record.navBombAreaDatas = navBombAreas.ConvertAll(bomb => bomb.Save());
        record.navSkillDatas = navSkills.FindAll(skill => skill.Index > 0).ConvertAll(skill => skill.Save());
        NavSceneDataSave();
    }

    /// <summary>False when there is no save of this run.</summary>
    private bool LoadNavSceneData(string runCode)
    {
        if (navSceneData?.navMapData.userIndex != DataCenter.Data.User.UserId)
            navSceneData = GameTools.LoadProtoBuf<ProtoNavSceneData>(navSceneProtoBufDataPath);
        if (navSceneData is not { } record || runCode.Length == 0 || record.navMapData.Ticks != runCode
            || record.navMapData.stageIndex != stageData.ID || record.navMapData.userIndex != DataCenter.Data.User.UserId)
            return false;

        navTime = record.navMapData.navTime;
        maxUniqueIndex = record.navMapData.maxUniqueIndex;
        TempTimeScale = record.navMapData.navTimeScale;
        IsStopped = record.navMapData.isStopped;
        navCameraController.Load(record.navCameraProtoBufData);
        foreach (var piece in record.navAIDatas)
            Create((NavAgentType)piece.navAgentType).Load(piece);
        foreach (var squad in record.navPlayerDatas)
            AddSquad(squad.uniqueIndex);
        foreach (var squad in record.navPlayerDatas)
            GetPlayer(squad.uniqueIndex)!.Load(squad);
        foreach (var piece in record.navAIDatas)
            GetAI(piece.uniqueIndex)!.LoadTarget(piece.targetIndex);
        foreach (var (trigger, state) in navTriggers.Zip(record.navTriggerDatas))
            trigger.Load(state);
        foreach (var (trigger, state) in navEventTriggers.Zip(record.navEventDatas))
            trigger.Load(state);
        foreach (var (trap, state) in navTriggerOnces.Zip(record.navTriggerOnceDatas))
            trap.Load(state.worked);
        foreach (var state in record.navBombAreaDatas)
        {
            var bomb = Game.Load<Template>(nameof(NavBombArea))!.Spawn<NavBombArea>(Node);
            bomb.timer = state.timer;
            if (state.position is [var x, var z, ..])
                bomb.Node.Position = new Vector3(x, 0, z);
        }

        foreach (var state in record.navSkillDatas)
            CreateSkill(state.index).Load(state);
        SelectedNavPlayer = GetPlayer(record.navMapData.selectedNavPlayerIndex);

        // The water was still coming in when the map was saved.
        foreach (var agent in navPlayers.Concat<NavAgent>(navAIs))
        {
            if (!Walkable.Contains(agent.Node.Position) && Walkable.Nearest(agent.Node.Position) is { } ashore)
                agent.PlaceAt(ashore);
        }

        BattleFinish();
        return true;
    }
}

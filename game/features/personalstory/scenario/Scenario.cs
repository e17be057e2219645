using Tideward.Map;

namespace Tideward.Features.PersonalStory;

/// <summary>
/// A part of a personal story that is being played. Each node is written down as it begins, so that the player can go on from there
/// after the game has ended.
/// </summary>
public sealed class Scenario
{
    private const int ClosedText = 10011009;

    private readonly RoleStageData roleStageData;
    private readonly ScenarioData scenarioData;
    private ScenarioData.Node node;

    /// <summary>The note that a refused fight puts back: the one from before this part, or from behind its last won fight.</summary>
    private ScenarioLocalData? settled;

    /// <summary>The part that the player has asked for, while an earlier one has still something to say.</summary>
    private RoleStageData? next;

    /// <summary>The content of the file, once it has been read. The sortie button asks all the time.</summary>
    private static (bool IsRead, ScenarioLocalData? Record) file;

    static Scenario() => UICommonData.Cleared += () => (Running, file) = (null, default);

    private Scenario(RoleStageData part, ScenarioData graph, ScenarioLocalData? saved)
    {
        (roleStageData, scenarioData, settled) = (part, graph, Load());
        contrast = saved?.contrast ?? 0;
        node = graph.Nodes.ElementAtOrDefault(saved?.currentNodeIndex ?? 0) ?? graph.Nodes[0];
        Running = this;
    }

    public static Scenario? Running { get; private set; }

    /// <summary>Chooses among the ways that lead on.</summary>
    public int contrast { get; private set; }

    private static string SavePath =>
        Path.Combine(Folders.Writable, $"{DataCenter.Data.User?.UserId}_{nameof(ScenarioLocalData)}");

    private StageData Stage => DatasManager.Get<StageData>(roleStageData.RoleStageID)!;

    /// <summary>
    /// Plays a part, from where the player has left it if that was the last one. What another part that she has won has still to
    /// say is told first. If she would rather keep her run on another map, nothing changes. False for a part that has no graph yet.
    /// </summary>
    public static bool Enter(RoleStageData part)
    {
        if (DatasManager.TryGet1<ScenarioData>(part.RoleStageID) is not { Nodes.Count: > 0 } graph)
        {
            UGUITools.Tell(ClosedText);
            return false;
        }

        var held = HeldRun.Stage;
        if (held is null || graph.Nodes.OfType<ScenarioData.Stage>().Any(fight => fight.stageIndex == held.ID))
            Begin(part, graph);
        else
            HeldRun.AskBefore(DatasManager.Get<StageData>(part.RoleStageID)!, () => Game.instance.Run(GiveUpFor(part, graph)));
        return true;
    }

    /// <summary>Continues the part that was interrupted. False if there is none.</summary>
    public static bool Enter() =>
        Load() is { } saved && DatasManager.TryGet1<RoleStageData>(saved.roleStageIndex) is { } part && Enter(part);

    /// <summary>Whether a part was cut off.</summary>
    public static bool IsEnter() => Load() is not null;

    public static bool InScenario(StageData stage) => Running is not null && stage.SceneType == SceneType.CharacterStory;

    /// <summary>The run on the map of that stage was given up, and with it the part that has led there; no other.</summary>
    public static void Forget(StageData stage)
    {
        if (Load() is { } saved && GraphOf(saved)?.Nodes.ElementAtOrDefault(saved.currentNodeIndex)
            is ScenarioData.Stage { stageIndex: var held } && held == stage.ID)
        {
            // It would write itself down again when she comes home.
            Running = null;
            DeleteData();
        }
    }

    public static void DeleteData()
    {
        file = (true, null);
        DiskQueue.Delete(SavePath);
    }

    /// <summary>The events of a stage map call this. It holds from now on, also if the game ends.</summary>
    public void Choose(int branch)
    {
        contrast = branch;
        Save(node);
    }

    public void NextNode()
    {
        if (scenarioData.After(node, contrast) is { } following)
        {
            if (node is ScenarioData.Stage)
                settled = NoteOf(following);
            node = following;
            PlayNode();
            return;
        }

        LocalUserStorage.storyWays[roleStageData.ID] = contrast;
        LocalUserStorage.Flush();
        Close(switchPage: false);
        if (next is null)
            OLUIPage.ShowPage<PersonalStoryPage>(roleStageData);
        else
            Enter(next);
    }

    /// <summary>After a fight or a map: a win leads on, and a loss back to the pilot's page.</summary>
    public void GoOn(bool isWon)
    {
        if (isWon)
            NextNode();
        else
            Close(switchPage: true);
    }

    /// <summary>Stores a win at once, so that a player who ends the game on the result page continues after it.</summary>
    public void NoteWin()
    {
        if (scenarioData.After(node, contrast) is { } following)
            Save(following);
        else
            DeleteData();
    }

    /// <summary>Before a fight, which can be the second try at one whose loss has ended the part.</summary>
    public void NoteFight() => Save(node);

    /// <summary>Breaks off. The player can come back to a map that is still played, or to what follows one that is won.</summary>
    /// <param name="isWon">Null while the map is still played.</param>
    public void Leave(bool? isWon = null)
    {
        if (isWon == true)
            NoteWin();
        else if (isWon == false)
            DeleteData();
        else
            Save(node);
        Running = null;
    }

    public void Close(bool switchPage)
    {
        DeleteData();
        Running = null;
        if (switchPage)
            OLUIPage.ShowPage<PersonalStoryPage>(roleStageData.RoleStageGirlID);
    }

    private static void Begin(RoleStageData part, ScenarioData graph)
    {
        var saved = Load();
        var scenario = saved is not null && saved.roleStageIndex != part.ID && Untold(saved) is { } untold
            ? new Scenario(untold.Part, untold.Graph, saved) { next = part }
            : new Scenario(part, graph, saved?.roleStageIndex == part.ID ? saved : null);
        scenario.PlayNode();
    }

    /// <summary>The held run ends at once, or the fight behind the scenes would ask for it again.</summary>
    private static IEnumerator<Wait> GiveUpFor(RoleStageData part, ScenarioData graph)
    {
        using (OLUIRoot.LockInput())
            yield return Wait.For(ClientData.ExitStage());
        if (HeldRun.Stage is null)
            Begin(part, graph);
    }

    private static void ClosePrePage()
    {
        MenuBar.SetEnabled(false);
        OLUIPage.DestroyAllPage();
        BattleInitTransition.instance?.Hide();
    }

    /// <summary>Null if the file belongs to another player who uses this device.</summary>
    private static ScenarioLocalData? Load()
    {
        if (!file.IsRead)
            file = (true, GameTools.LoadByte<ScenarioLocalData>(SavePath));
        return file.Record?.userID == DataCenter.Data.User?.UserId ? file.Record : null;
    }

    private static ScenarioData? GraphOf(ScenarioLocalData saved) =>
        DatasManager.TryGet1<RoleStageData>(saved.roleStageIndex) is { } part
            ? DatasManager.TryGet1<ScenarioData>(part.RoleStageID)
            : null;

    /// <summary>A part that was won, but whose last scenes were cut off. What comes before its fight is heard again, if at all.</summary>
    private static (RoleStageData Part, ScenarioData Graph)? Untold(ScenarioLocalData saved) =>
        GraphOf(saved) is { } graph && graph.Nodes.ElementAtOrDefault(saved.currentNodeIndex) is ScenarioData.Dialog
        && graph.Nodes.Take(saved.currentNodeIndex).Any(node => node is ScenarioData.Stage)
        && DatasManager.Get<RoleStageData>(saved.roleStageIndex) is { } part && DataTools.JudgeStageComplate(part.RoleStageID)
            ? (part, graph)
            : null;

    private void PlayNode()
    {
        Save(node);
        if (node is ScenarioData.Dialog { dialogIndex: var script })
            Tell(script);
        else if (DatasManager.Get<StageData>(((ScenarioData.Stage)node).stageIndex) is { } stage)
            Fight(stage);
    }

    /// <summary>What the player heard before a fight that she lost is not told again.</summary>
    private void Tell(int script)
    {
        if (HeardScenes.IsKnown(Stage, script))
        {
            NextNode();
            return;
        }

        DialogPage.ShowDialogPage(script, ClosePrePage, stageid: Stage.ID, endAction: () =>
        {
            HeardScenes.Note(Stage, script);
            NextNode();
        });
    }

    private void Fight(StageData stage)
    {
        if (stage.MapID != 0)
            StageStart.OpenMap(stage, stay: Postpone);
        else
            Game.instance.Run(Battle.StartBattle(new ScenarioSortie(this, stage), refused: Postpone));
    }

    private void Postpone()
    {
        if (settled is null)
            DeleteData();
        else
            Save(settled);
        Running = null;
        OLUIPage.ShowPage<PersonalStoryPage>(roleStageData.RoleStageGirlID);
    }

    private ScenarioLocalData NoteOf(ScenarioData.Node at) => new()
    {
        userID = DataCenter.Data.User.UserId,
        roleStageIndex = roleStageData.ID,
        currentNodeIndex = scenarioData.Nodes.IndexOf(at),
        contrast = contrast,
    };

    /// <summary>An exploration is a single fight, which is no more taken up again than any other.</summary>
    private void Save(ScenarioData.Node at)
    {
        var isOneFight = roleStageData.RoleStageType == RoleStageData.Exploration && at is ScenarioData.Stage { stageIndex: var fight }
            && DatasManager.Get<StageData>(fight) is { MapID: 0 };
        if (!isOneFight)
            Save(NoteOf(at));
    }

    private static void Save(ScenarioLocalData record)
    {
        file = (true, record);
        GameTools.SaveByte(SavePath, record);
    }

    /// <summary>How far the player is, and in which part.</summary>
    [Serializable]
    public sealed class ScenarioLocalData
    {
        public long userID;
        public int roleStageIndex, currentNodeIndex, contrast;
    }
}

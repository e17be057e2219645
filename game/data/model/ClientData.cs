namespace Tideward.Data;

/// <summary>
/// The client's own notes on who goes to the next stage. A battle does not read them: its sortie says who fights.
/// </summary>
public sealed class ClientData
{
    /// <summary>Which of the player's teams stands at each position of the stage map.</summary>
    public Dictionary<int, int> deployDictionary = [];

    /// <summary>Which row of <see cref="dummyIndices"/> stands at each position that the story fills.</summary>
    public Dictionary<int, int> fixedDeployDictionary = [];
    public int[][] dummyIndices = [];
    public bool dummy;
    public int[] storyGirlIndices = [];

    public int FightingGroupID = 1;

    /// <summary>The kind of the battle that is running; none outside one.</summary>
    public SceneType battleKind;

    /// <summary>Whether the teams of a personal story stand in for the player's own.</summary>
    public bool personalStoryMode;

    /// <summary>The stage for which they were formed; 0 while there are none.</summary>
    public int personalStoryStage;
    public Dictionary<int, List<int>> personalStoryDeployDictionary = [];

    /// <summary>Collected pieces by the entry of their suit in the collection book.</summary>
    public readonly Dictionary<int, ProtoCollect> protoCollects = [];

    public int DeployCount => deployDictionary.Count + fixedDeployDictionary.Count;

    /// <summary>The team at a position of the stage map; a story team answers with its negated row.</summary>
    public int GetGroupIndex(int uniqueIndex)
    {
        if (fixedDeployDictionary.TryGetValue(uniqueIndex, out var row))
            return -row;
        if (deployDictionary.TryGetValue(uniqueIndex, out var team))
            return team;

        Log.Error($"错误的uniqueIndex:{uniqueIndex},不存在于三种部署模式中");
        return 0;
    }

    /// <summary>The skin of the pilot who speaks for those deployed: the first team's leader, or else the story team's.</summary>
    public GirlSkinData? GetLeaderGirlSkin()
    {
        if (deployDictionary.Values.Where(team => team >= 1).Order().FirstOrDefault() is > 0 and var first)
            return DataTools.GetLeaderGirlDataByGroup(first) is { } leader ? DataTools.GetGirlSkinDataByGrilId(leader.Id) : null;
        return fixedDeployDictionary.ContainsValue(0) && dummyIndices is [[var pilot, ..], ..]
            && DatasManager.Get<StoryGirlData>(pilot) is { } row
                ? DatasManager.Get<GirlSkinData>(row.GirlSkin)
                : null;
    }

    public List<int> GetAllGirlIndex() => personalStoryMode
        ? [.. personalStoryDeployDictionary.Values.SelectMany(pilots => pilots)]
        : [.. DataCenter.Data.BattleGroup.Keys.SelectMany(DataCenter.GetBattleGroupByIndex).Where(id => id != 0)];

    /// <summary>Takes the story teams of a stage, one a row, and answers whether there is any.</summary>
    public bool SetDummyIndices(int[,]? fighting)
    {
        dummyIndices = fighting is not { Length: > 0 }
            ? []
            : [.. fighting.Cast<int>()
                .Chunk(fighting.GetLength(1))
                .Select(team => Array.FindAll(team, pilot => pilot > 0))
                .Where(team => team.Length > 0)];
        return dummyIndices.Length > 0;
    }

    /// <summary>Withdraws everybody.</summary>
    public void Clear()
    {
        deployDictionary = [];
        fixedDeployDictionary = [];
        dummyIndices = [];
        storyGirlIndices = [];
        dummy = false;
        personalStoryMode = false;
        personalStoryStage = 0;
        personalStoryDeployDictionary = [];
        FightingGroupID = 1;
    }
}

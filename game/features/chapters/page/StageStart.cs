using static Tideward.Data.DataTools;

namespace Tideward.Features.Chapters;

/// <summary>The last checks before a stage, and its start with the server.</summary>
public static class StageStart
{
    private const int BagFullText = 10011545;
    private const int DungeonLockedText = 10011546;
    private const int DungeonNotOpenText = 10013462;
    private const int CancelText = 10010174;

    public static DungeonData? DungeonOf(StageData stage) =>
        stage.SceneType == SceneType.PersonalDungeon && int.TryParse(stage.SceneFunctionPara, out var id)
            ? DatasManager.TryGet1<DungeonData>(id)
            : null;

    /// <summary>False after it has told the player what keeps her out.</summary>
    public static bool Check(StageData stage)
    {
        if (!JudgeStageLimit(stage, warn: true))
            return false;

        var dungeon = stage.SceneFunctionType == SceneFunctionType.LinkedDungeon ? DungeonOf(stage) : null;
        if (JudgeBackPackVolume())
            UGUITools.ShowGeneralAlter(GetLanguageString(BagFullText), cancel: GetLanguageString(CancelText), okEvent: _ => Doors.Open(ButtonOpenType.MechaDecompose));
        else if (dungeon is not null && !JudgeStageComplate(dungeon.UnlockStageID))
            UGUITools.ShowGeneralAlter(GetLanguageString(DungeonLockedText));
        else if (dungeon is not null && !CheckDungeonOpenTime(dungeon))
            UGUITools.ShowGeneralAlter(string.Format(GetLanguageString(DungeonNotOpenText), dungeon.DungeonName, GetDungeonOpenTime()));
        else
            return true;
        return false;
    }

    /// <summary>Run it on the game: the battle destroys every page.</summary>
    /// <param name="origin">The point of the screen that the battle opens from.</param>
    /// <param name="refused">The server has said no, and the player has been told.</param>
    public static IEnumerator<Wait> Launch(StageData stage, int team, Vector2? origin = null, Action? refused = null)
    {
        if (stage.MapID != 0)
            throw new NotImplementedException("the way into a stage map");

        if (GetLeaderGirlDataByGroup(team) is { } leader)
            Game.TryPlayVoice(leader.Id, (int)VoiceInner._moveout);
        var model = DataCenter.Data;
        model.ClientData.FightingGroupID = team;
        var start = ServerManager.BattleStart(stage.ID, stage.BattleID[0], model.BattleGroup[team].Id);
        yield return start;
        if (!start.IsSuccess())
        {
            refused?.Invoke();
            yield break;
        }

        MenuBar.SetEnabled(false);
        throw new NotImplementedException("the battle");
    }
}

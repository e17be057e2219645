namespace Tideward.Features.Chapters;

public static class StageExit
{
    extension(ClientData)
    {
        /// <summary>Gives up a stage that the server still holds as running.</summary>
        public static IEnumerator<Wait> ExitStage()
        {
            if (DataCenter.Data.User is not { Battle_StageId: > 0 and var held })
                yield break;
            yield return ServerManager.StageComplete(isWin: false, star: 0, killEnemyCount: 0, stageDamage: 0, skillCount: 0);
            Analytics.MissionFailed($"{held}", "关卡存档不正确导致的退出");
        }
    }
}

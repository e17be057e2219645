using Tideward.Engine.Animation;

namespace Tideward.Harness.Tours;

/// <summary>The values of the game that a tour can wait for. One that does not exist at the moment is null.</summary>
internal static class TourValues
{
    private const string PagePrefix = "page.";

    private static readonly Dictionary<string, Func<double?>> ByName = new()
    {
        ["input.free"] = () => Flag(Pointer.Enabled),
        ["tables.loaded"] = () => Flag(DatasManager.isInit),
        ["title.ready"] = () => Flag(ServerManager.startGameEnable),
        ["home.loaded"] = () => Flag(MainPage.isLoaded),
        ["story.waiting"] = () => Flag(Story?.Reading is { IsTyping: false }),
        ["story.asking"] = () => Flag(Story?.Current is DialogOption),
        ["volume.music"] = () => LocalStorage.musicVolume,
        ["window.height"] = () => Screen.Height,
        ["poses.halved"] = () => Flag(SkeletonDrawer.HalfRate),
        ["bloom.allowed"] = () => Flag(ScreenVolume.BloomAllowed),
        ["story.won"] = () => DatasManager.Gets<StageData>()
            .Count(stage => stage.SceneType == SceneType.StoryMission && DataTools.JudgeStageComplate(stage.ID)),
        ["guide.step"] = () => Guide is { group: { } group } cmd ? group.id * 100 + cmd.step : 0,
        ["guide.hint"] = () => Flag(Guide is { group: null }),
        ["battle.shown"] = () => Flag(Game.battle is not null && !BattleInitTransition.isPlaying),
        ["battle.pilot"] = () => Game.battle?.currentPlayer?.GirlID,
        ["battle.running"] = () => Flag(Game.battle?.levelController.levelStatus == LevelStatus.Running),
        ["battle.won"] = () => Flag(Game.battle?.levelController.levelStatus == LevelStatus.Won),
        ["battle.lost"] = () => Flag(Game.battle?.levelController.levelStatus == LevelStatus.Failed),
        ["battle.enemies"] = () => Game.battle?.unitManager.CurrentEnemyCount,
        ["battle.bosses"] = () => Game.battle?.unitManager.bosses.Count,
        ["battle.skillReady"] = () => Flag(Game.battle?.currentPlayer?.skillManager.IsSkillEnableToCast(0) == true),
        ["battle.dangers"] = () => Game.battle?.levelController.enemySkillAreas.Count,
        ["battle.breakBar"] = () => Flag(Game.battle?.battleUI.breakBar.Node.Active == true),
        ["battle.casts"] = () => Game.battle?.battleStatistic.GetSkillCastTimes(),
        ["battle.kills"] = () => Game.battle?.battleStatistic.GetKillEnemyNumber(),
        ["result.rewards"] = () => Flag(ScreenQuery.Find("itemListPanel").Any()),
        ["player.level"] = () => DataCenter.Data.User?.Level,
        ["player.fighting"] = () => DataTools.GetFightingStageIndex(),
        ["player.background"] = () => DataCenter.Data.User?.BgId,
    };

    private static PlayDialogManage? Story => OLUIPage.GetUIPage<DialogPage>()?.ui;

    private static GuideCommand? Guide => GuideUI.instance is { IsSettled: true } overlay ? overlay.cmd : null;

    public static OLUIPage? PageOf(string name)
    {
        var type = TypeCatalog.Find(name, typeof(OLUIPage)) ?? throw new TourFailure("there is no page class of that name");
        return OLUIPage.allPages.FirstOrDefault(page => page.GetType() == type && page.isActive());
    }

    /// <summary>Null when the value compares as asked; else what it is.</summary>
    public static string? Mismatch(string name, string comparison, double wanted)
    {
        var value = name.StartsWith(PagePrefix) ? Flag(PageOf(name[PagePrefix.Length..]) is not null)
            : ByName.TryGetValue(name, out var read) ? read()
            : throw new TourFailure($"the values are {string.Join(", ", ByName.Keys)}");
        var holds = comparison switch
        {
            "==" => value == wanted,
            "!=" => value != wanted,
            "<" => value < wanted,
            "<=" => value <= wanted,
            ">" => value > wanted,
            ">=" => value >= wanted,
            _ => throw new TourFailure($"\"{comparison}\" compares nothing"),
        };
        return holds && value is not null ? null : $"{name} is {value?.ToString() ?? "missing"}";
    }

    private static double Flag(bool on) => on ? 1 : 0;
}

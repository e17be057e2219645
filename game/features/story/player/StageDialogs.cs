using static Tideward.Data.DataTools;

namespace Tideward.Features.Story;

/// <summary>Which story belongs to which moment of a stage.</summary>
public static class StageDialogs
{
    extension(DataTools)
    {
        /// <summary>The script's id; 0 or less for none.</summary>
        public static int FindDialogID(int stageid, int battleId, DialogTrigger trigger)
        {
            var script = DatasManager.TryGet1<StagePartData>(DatasManager.TryGet1<BattleData>(battleId)?.BattleCompileID ?? 0);
            if (trigger == DialogTrigger.BeforeEnterStage && script is { beforeBattleDialog: > 0 })
                return UnlessSeen(script.beforeBattleDialog, script.beforeBattleDialogOnlyOnece);
            if (trigger == DialogTrigger.AfterBattleSettlement && script is { afterBattleDialog: > 0 })
                return UnlessSeen(script.afterBattleDialog, script.afterBattleDialogOnlyOnece);

            var mapId = battleId == 0 ? DatasManager.TryGet1<StageData>(stageid)?.MapID : null;
            if (DatasManager.TryGet1<NavData>(mapId ?? 0) is { } map && DialogOf(map, trigger) is { } ofMap)
                return UnlessSeen(ofMap, onlyOnce: true);
            if (trigger is DialogTrigger.AfterMapSettlement or DialogTrigger.FollowUpDialog)
                return -1;
            var row = DatasManager.Gets<DialogueTriggerData>()
                .FirstOrDefault(row => row.StageID == stageid && row.Trigger == trigger);
            return row is null ? -1 : UnlessSeen(row.DialogueID, row.OnlyOnce);

            // After the end the win is counted already.
            int UnlessSeen(int dialogID, bool onlyOnce)
            {
                var isOver = trigger is DialogTrigger.AfterBattleSettlement or DialogTrigger.AfterMapSettlement;
                return onlyOnce && DataTools.IsStageComplete(stageid, isOver ? 1 : 0) ? -1 : dialogID;
            }
        }

        /// <summary>The script's id; -1 for none.</summary>
        public static int CheckDialog(DialogTrigger trigger, int stageid, int battleId) =>
            FindDialogID(stageid, battleId, trigger) is not 0 and var id ? id : -1;

        /// <summary>
        /// Plays the story of the moment. Without a story, <paramref name="action"/> runs at once, and the result is false.
        /// </summary>
        public static bool TriggerDialog(
            DialogTrigger trigger, int stageid, int battleId, Action? startAction, Action? action,
            bool stopBGM = false, bool isInBattle = false)
        {
            if (FindDialogID(stageid, battleId, trigger) is > 0 and var id)
                return TriggerDialog(id, stageid, startAction, action, stopBGM, isInBattle);
            action?.Invoke();
            return false;
        }

        public static bool TriggerDialog(
            int dialogID, int stageid, Action? startAction, Action? action, bool stopBGM = false, bool isInBattle = false)
        {
            if (!Game.HasStaticData<DialogActionDatas>(dialogID))
                throw new InvalidOperationException("当前对话数据不存在。。。");
            if (OLUIPage.GetUIPage<DialogPage>() is not null)
            {
                Log.Info("上一个对话对话还未结束，错误的对话调用");
                DialogPage.DestoryImmediate();
            }

            DialogPage.ShowDialogPage(dialogID, startAction, action, stageid, stopBGM, isInBattle);
            return true;
        }
    }

    /// <summary>Null for a moment that does not belong to the map.</summary>
    private static int? DialogOf(NavData map, DialogTrigger trigger) => trigger switch
    {
        DialogTrigger.BeforeEnterStage => map.beforeBattleDialog,
        DialogTrigger.BeforeMapDeploy => map.beforeDeployDialog,
        DialogTrigger.AfterMapDeploy => map.afterDeployDialog,
        DialogTrigger.AfterMapSettlement => map.afterBattleDialog,
        _ => null,
    };
}

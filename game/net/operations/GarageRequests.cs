/*
 * Builds the messages that arrange teams and change, strengthen or break up equipment. Every
 * method here goes through Request, since each asks for a change and none just reads. Widgets and
 * widget groups are named by strings in Str_1, or in Str_Array for several at once, while girls,
 * positions and counts are ints.
 */
using static Tideward.Net.HttpManager;
using static Tideward.Net.ServerManager;

namespace Tideward.Net;

/// <summary>The requests for teams, mecha and equipment.</summary>
public static class GarageRequests
{
    extension(ServerManager)
    {
        // Leaving out index sends -1 in I32_3, not 0, so the slot differs from the one for a
        // caller who names position 0.
        public static Operation Embattle(int girlId, int teamGroup, int index = -1) =>
            Request(new() { OpCode = OperationCode.Embattle, I32_1 = girlId, I32_2 = teamGroup, I32_3 = index });

        // The id in Str_2 may be null and is passed on as null, while the group and the index
        // still say which place is meant. The operation code is spelled WidgetChange.
        public static Operation ChangeWidget(string widgetGroupId, string? changeWidgetId, int index) =>
            Request(new() { OpCode = OperationCode.WidgetChange, Str_1 = widgetGroupId, Str_2 = changeWidgetId, I32_1 = index });

        public static Operation WidgetIntensify(string widget, int addLevel) =>
            Request(new() { OpCode = OperationCode.WidgetIntensify, Str_1 = widget, I32_1 = addLevel });

        public static Operation WidgetResolve(string[] widgets) =>
            Request(new() { OpCode = OperationCode.WidgetResolve, Str_Array = widgets });

        public static Operation ChangeGirlInWidgetGroup(string widgetGroupId, int girlId) =>
            Request(new() { OpCode = OperationCode.ChangeGirlInWidgetGroup, Str_1 = widgetGroupId, I32_1 = girlId });

        public static Operation ActivateWidgetGroup(string widgetGroupId, bool active) =>
            Request(new() { OpCode = OperationCode.ActivateWidgetGroup, Str_1 = widgetGroupId, Bool_1 = active });

        public static Operation AutoEquip(string groupId) =>
            Request(new() { OpCode = OperationCode.AutoEquip, Str_1 = groupId });

        // The group id is an int in I32_1 here, whereas AutoEquip takes a string group id in
        // Str_1, so the two kinds of id are not interchangeable.
        public static Operation AutoDeployBattleGroup(int groupId, string[] widgetGroup) =>
            Request(new() { OpCode = OperationCode.AutoDeployBattleGroup, I32_1 = groupId, Str_Array = widgetGroup });

        public static Operation WidgetLock(string widget, bool lockState) =>
            Request(new() { OpCode = OperationCode.WidgetLock, Str_1 = widget, Bool_1 = lockState });

        public static Operation UnloadAllWidget(string widgetGroupId) =>
            Request(new() { OpCode = OperationCode.UnloadAllWidget, Str_1 = widgetGroupId });

        public static Operation WidgetQualityUp(string widget) =>
            Request(new() { OpCode = OperationCode.WidgetQualityUp, Str_1 = widget });

        // The single widget in Str_1 and the list in Str_Array are separate roles, so the order of
        // the arguments matters even though both hold widget ids.
        public static Operation WidgetModuleLevelUp(string widget, string[] widgets) =>
            Request(new() { OpCode = OperationCode.WidgetModuleLevelUp, Str_1 = widget, Str_Array = widgets });

        public static Operation WidgetBreakThrough(string widget) =>
            Request(new() { OpCode = OperationCode.WidgetBreakThrough, Str_1 = widget });

        // Both ids are strings, so swapping them compiles but sends the material as the widget and
        // the widget as the material.
        public static Operation WidgetInherit(string widget, string materialId, bool isPerfect) =>
            Request(new() { OpCode = OperationCode.WidgetInherit, Str_1 = widget, Str_2 = materialId, Bool_1 = isPerfect });

        public static Operation WidgetRefine(string widget, int index) =>
            Request(new() { OpCode = OperationCode.WidgetRefine, Str_1 = widget, I32_1 = index });

        // Takes the index in I32_1, the same slot as WidgetRefine, and adds newIndex in I32_2.
        // Index 1 with newIndex 3 sends I32_1 = 1 and I32_2 = 3.
        public static Operation CompleteWidgetRefine(string widget, int index, int newIndex) =>
            Request(new() { OpCode = OperationCode.CompleteWidgetRefine, Str_1 = widget, I32_1 = index, I32_2 = newIndex });

        public static Operation AddWidgetRefinePosition(string widget) =>
            Request(new() { OpCode = OperationCode.AddWidgetRefinePosition, Str_1 = widget });

        public static Operation FriendEmbattle(int girlId, int position) =>
            Request(new() { OpCode = OperationCode.FriendEmbattle, I32_1 = girlId, I32_2 = position });

        public static Operation WidgetBagExpand(int count = 1) =>
            Request(new() { OpCode = OperationCode.WidgetBagExpand, I32_1 = count });
    }
}

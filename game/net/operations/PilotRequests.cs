/*
 * Builds the messages that raise, teach, dress and reward pilots. Every method goes through
 * Request, as each one asks for a change. I32_1 holds the girl id in all of them but
 * BuyGirlFragment, where it holds a shop item id. Some operation codes are spelled differently
 * from their methods, so follow the code and not the method name when tracing a call.
 */
using static Tideward.Net.HttpManager;
using static Tideward.Net.ServerManager;

namespace Tideward.Net;

/// <summary>The requests for the growth of pilots.</summary>
public static class PilotRequests
{
    extension(ServerManager)
    {
        // Takes one kind of food item per call, with its count in I32_3; two kinds need two calls.
        public static Operation GirlLevelUp(int girlId, int foodItemId, int count) =>
            Request(new() { OpCode = OperationCode.GirlLevelUp, I32_1 = girlId, I32_2 = foodItemId, I32_3 = count });

        public static Operation GirlStartUp(int girlId) =>
            Request(new() { OpCode = OperationCode.GirlStarUp, I32_1 = girlId });

        public static Operation GirlSkillUp(int girlId, int skillId) =>
            Request(new() { OpCode = OperationCode.GirlSkillLevelUp, I32_1 = girlId, I32_2 = skillId });

        public static Operation GirlSkillBreakthrough(int girlId, int skillId) =>
            Request(new() { OpCode = OperationCode.GirlSkillBreakthrough, I32_1 = girlId, I32_2 = skillId });

        // The gifts form a dictionary, so several kinds can go in one request, unlike the food in
        // GirlLevelUp.
        public static Operation GoodwillLevelUp(int girlId, Dictionary<int, int> gift) =>
            Request(new() { OpCode = OperationCode.GoodwillLevelUp, I32_1 = girlId, Int32_Dic = gift });

        public static Operation BuyGirlFragment(int shopItemId, int count) =>
            Request(new() { OpCode = OperationCode.BuyGirlFragment, I32_1 = shopItemId, I32_2 = count });

        public static Operation ChangeGirlSkin(int girlId, int skinId) =>
            Request(new() { OpCode = OperationCode.SetGirlSKin, I32_1 = girlId, I32_2 = skinId });

        // Sends a whole array of skill ids for the girl in one message instead of one switch per
        // skill.
        public static Operation SwitchUsedMCVSkill(int girlId, int[] skillIds) =>
            Request(new() { OpCode = OperationCode.SwitchUsedMCVSkill, I32_1 = girlId, Int32_Array = skillIds });

        public static Operation GirlLearnSkill(int girlId, int itemId) =>
            Request(new() { OpCode = OperationCode.GirlLearnSkill, I32_1 = girlId, I32_2 = itemId });

        public static Operation GirlWedding(int girlId) =>
            Request(new() { OpCode = OperationCode.GirlWedding, I32_1 = girlId });

        public static Operation GetBirthdayPresent(int girlId) =>
            Request(new() { OpCode = OperationCode.GetBirthdayPresent, I32_1 = girlId });

        public static Operation SetTouchSound(int girlId, int soundIndex) =>
            Request(new() { OpCode = OperationCode.SetTouchSound, I32_1 = girlId, I32_2 = soundIndex });

        // The talents are sent even when isAuto is true, so the flag goes along with the array and
        // does not replace it.
        public static Operation TalentActivate(int girlId, int[] talents, bool isAuto = false) =>
            Request(new() { OpCode = OperationCode.TalentActivate, I32_1 = girlId, Int32_Array = talents, Bool_1 = isAuto });
    }
}

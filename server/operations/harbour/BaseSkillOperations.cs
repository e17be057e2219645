/*
 * Pilots gain a base skill from a book, and a switch item redraws which of their known skills are
 * in use. Both requests check what they were sent before they pay.
 */
namespace Tideward.Server;

/// <summary>The skills of pilots in the base: learned from books, and used a few at a time.</summary>
[Operations]
internal static class BaseSkillOperations
{
    public static void GirlLearnSkill(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        var book = Refusal.UnlessRow<ItemData>(request.I32_2);
        Refusal.If(book.ItemType != ItemType.BaseCarSkillBook || book.UsedGetPara.Length == 0, ErrorCode.ParamError);
        var skill = book.UsedGetPara[0];
        Refusal.If(pilot.KnowsBaseSkill(skill), ErrorCode.ParamError);
        player.Pay([new(book.ID, 1)]);
        Natures.Learn(pilot, skill);
    }

    public static void SwitchUsedMCVSkill(Player player, RequestOperation request)
    {
        var pilot = player.All<ProtoGirl>().Require(request.I32_1);
        var chosen = request.Int32_Array ?? [];
        var known = pilot.UsedSkillIDs.Concat(pilot.UnusedSkillIDs).ToList();
        Refusal.If(chosen.Length > ProtoGirl.BaseSkillsInUse || chosen.Distinct().Count() < chosen.Length, ErrorCode.ParamError);
        Refusal.If(chosen.Except(known).Any(), ErrorCode.ParamError);
        // Order does not count: with 1 and 2 in use, asking for 2 and 1 is refused before it costs
        // an item.
        Refusal.If(chosen.Order().SequenceEqual(pilot.UsedSkillIDs.Order()), ErrorCode.ParamError);
        player.Pay([new(ItemIds.BaseSkillSwitch, 1)]);
        pilot.UsedSkillIDs = [.. chosen];
        // Skills dropped from use land here: used 1, 2 and unused 3 with 2, 3 chosen leaves 1.
        pilot.UnusedSkillIDs = [.. known.Except(chosen)];
    }
}

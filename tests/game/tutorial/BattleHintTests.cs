using Tideward.Tests.Battles;
using static Tideward.Battles.Flow.StagePartData.BattleGuide;

namespace Tideward.Tests;

/// <summary>A hint stops time, so it must end when its demand is met, even if the pilot first has to walk to her enemy.</summary>
public sealed class BattleHintTests : BattleTest
{
    private const int SablesId = 13;

    [Theory]
    [InlineData(GuidepType.MainWeaponDragLeft, 0)]
    [InlineData(GuidepType.MainWeaponDragRight, 0)]
    [InlineData(GuidepType.SkillDrag, SablesId)]
    [InlineData(GuidepType.Skill, 0)]
    [InlineData(GuidepType.SkillDrag, 0)]
    [InlineData(GuidepType.QueueButton, 2)]
    public void A_hint_stands_until_the_hand_has_done_what_it_shows(GuidepType kind, int param)
    {
        StartEmpty(Mio, Sable);
        Spawn(Hermit, Pilot.Position.X + 22);
        DataCenter.Data.User ??= new();
        GuideManager.Start();
        var isOver = false;
        var hint = BattleHints.CreatTempGuide(new() { guideType = kind, param = $"{param}", text = "請" })!;
        GuideManager.instance!.CreateTempGuide(hint, () => isOver = true);
        Frames(60);
        Assert.Equal((false, 0), (isOver, Clock.Scale));

        if (hint.skinType == GuideUI.SkinType.Drag)
            Hand.Drag(Hand.CenterOf(hint.target!()!), hint.dragOffest);
        else
            Hand.Press(hint.target!()!);
        Hand.Release();

        Until(() => isOver, seconds: 2);
        Until(() => Clock.Scale == 1, seconds: 4);
    }

    [Fact]
    public void Whoever_has_the_order_from_the_page_of_a_lost_battle_is_not_asked_for_it_again()
    {
        StartEmpty(Mio, Sable);
        BattleUI.groupMode = (int)GroupActionMode.Gather;
        Assert.Null(BattleHints.CreatTempGuide(new() { guideType = GuidepType.QueueButton, param = "1", text = "請" }));
    }
}

namespace Tideward.Tests.Battles;

/// <summary>A test of what the player asks for in a fight.</summary>
public abstract class HudTest : BattleTest
{
    /// <summary>An enemy stands within reach, and the pilot's skill is ready.</summary>
    protected Skill StartBeforeACast()
    {
        StartEmpty(Mio, Sable);
        Spawn(Reefer, Pilot.Position.X + 15, Pilot.Position.Z);
        var skill = Pilot.skillManager.ActiveSkill!;
        skill.CoolDownImmediately();
        Until(() => Hud.changeButtonManage.iconList[0].canSkill);
        return skill;
    }

    protected BattleGameStopPage OpenPausePage()
    {
        InputFeed.Tap(Key.P);
        Until(IsShown<BattleGameStopPage>);
        return OLUIPage.GetUIPage<BattleGameStopPage>()!;
    }
}

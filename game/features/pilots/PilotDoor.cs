/*
 * Leads from the menu to the pilots' page, lit while PilotGrowth finds anything to do for anybody;
 * a CharacterPage opened for a purpose of its own doesn't count as its page.
 */
namespace Tideward.Features.Pilots;

public sealed class PilotDoor() : Door(ButtonOpenType.Pilot)
{
    public override bool NeedsWholeMecha => true;
    public override int MenuBarIndex => 4;
    public override bool IsLit => PilotGrowth.IsAnybodyReady;
    public override FunnelStep[] Funnel => [new("81_Tutorial_Enter_Character_Rankup", Guide: 14, From: 80, To: 80)];

    public override bool LeadsTo(OLUIPage page) => page is CharacterPage { OwnPurpose: null };

    public override void Open() => OLUIPage.ShowPage<CharacterPage>();
}

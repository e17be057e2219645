/*
 * Fights a stage to its end, then checks that the sound listener has travelled along with the
 * squad.
 */
namespace Tideward.Tests.Battles;

public sealed class BattleSoundTests : BattleTest
{
    [Fact]
    public void The_fight_is_heard_from_the_picture_however_far_the_squad_has_come()
    {
        Start();
        FightItOut();

        Assert.True(Pilot.Position.X > 60);
        Assert.InRange(Pilot.Position.X - Game.instance.criManager.listener.Position.X, -40, 40);
    }
}

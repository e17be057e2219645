/*
 * Sets the player's level to 27 and expects a story squad's guest and each of her widgets to come
 * at level 27.
 */
namespace Tideward.Tests.Battles;

public sealed class GuestTests : BattleTest
{
    [Fact]
    public void A_guest_of_the_day_is_as_far_as_the_player()
    {
        const int Poma = 163;
        DataCenter.Data.User = new() { Level = 27 };

        var guest = Squads.OfStory(Poma).LineUp([]).Single();

        Assert.Equal(27, guest.protoGirl.Level);
        Assert.All(guest.protoWidgets.Values, piece => Assert.Equal(27, piece.Level));
    }
}

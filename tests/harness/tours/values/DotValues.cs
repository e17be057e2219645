using Tideward.Features.Main;
using Tideward.Features.Tasks;

namespace Tideward.Harness.Tours;

/// <summary>
/// Whether a red dot is lit at the door of a feature, as in <c>dot.Shop</c>, or at a bookmark of the page that greets the player,
/// as in <c>bookmark.SignInAward</c>.
/// </summary>
internal sealed class DotValues : TourValues
{
    protected override Dictionary<string, Func<double?>> Values => new([
        .. Enum.GetValues<ButtonOpenType>().Select(feature => Read(
            $"dot.{feature}", () => Doors.Of(feature) is { } door ? Flag(door.IsLit) : null)),
        .. Enum.GetValues<RechargeActivePageName>().Select(name => Read(
            $"bookmark.{name}",
            () => WelfareTab.Open.FirstOrDefault(tab => tab.Name == name) is { } tab ? Flag(tab.IsLit) : null)),
    ]);

    private static KeyValuePair<string, Func<double?>> Read(string name, Func<double?> read) => new(name, read);
}

/*
 * Reads the state of the program itself, such as input, loading, sound and drawing, from static
 * members, so that these values need no page or map to be open.
 */
namespace Tideward.Harness.Tours;

internal sealed class ProgramValues : TourValues
{
    protected override Dictionary<string, Func<double?>> Values => new()
    {
        ["input.free"] = () => Flag(Pointer.Enabled),
        ["tables.loaded"] = () => Flag(DatasManager.isInit),
        ["title.ready"] = () => Flag(ServerManager.startGameEnable),
        ["home.loaded"] = () => Flag(MainPage.isLoaded),
        ["volume.music"] = () => LocalStorage.musicVolume,
        ["window.height"] = () => Screen.Height,
        ["poses.halved"] = () => Flag(SkeletonDrawer.HalfRate),
        ["bloom.allowed"] = () => Flag(ScreenVolume.BloomAllowed),
    };
}

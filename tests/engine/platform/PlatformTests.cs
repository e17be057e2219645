using Tideward.Engine.Platform;

namespace Tideward.Engine.Tests.Platform;

public sealed class PlatformTests : WorldTest
{
    [Fact]
    public void PreferencesOutliveTheRunAndDamageCostsOnlyThem()
    {
        var folder = TestFolder.UseNew();
        Preferences.Set("speed", 1.5f);
        var id = Device.UniqueId;

        Folders.Writable = folder;
        Assert.Equal((1.5f, id), (Preferences.GetFloat("speed"), Device.UniqueId));

        File.WriteAllText(Assert.Single(Directory.GetFiles(folder)), "{\"spe");
        Folders.Writable = folder;
        Assert.Equal(7, Preferences.GetInt("speed", 7));
    }

    [Fact]
    public void AFolderThatTakesNoFilesIsNamedToThePlayer()
    {
        var file = Path.Combine(TestFolder.Create(), "file");
        File.WriteAllText(file, "");
        Folders.Writable = Path.Combine(file, "data");

        var failure = Record.Exception(Folders.EnsureWritable);
        TestFolder.UseNew();

        Assert.Contains(file, Assert.IsType<FolderNotWritableException>(failure).Message);
    }

    [Theory]
    [InlineData("https://example.com/a?b=c", true)]
    [InlineData("file:///bin/sh", false)]
    [InlineData("/bin/sh", false)]
    [InlineData("calc.exe", false)]
    public void OnlyWebAddressesReachTheShell(string address, bool opens)
    {
        var launched = false;
        Browser.Launcher = _ => launched = true;

        Assert.Equal((opens, opens), (Browser.Open(address), launched));
    }

    [Fact]
    public void PermanentMessagesOutliveTheCleanUpAndTypesMustMatch()
    {
        var heard = 0;
        MessageBus.AddListener<int>("kept", value => heard += value);
        MessageBus.AddListener("dropped", () => heard = -1);
        MessageBus.MarkPermanent("kept");

        MessageBus.Cleanup();
        MessageBus.Broadcast("kept", 3);
        MessageBus.Broadcast("dropped");

        Assert.Equal(3, heard);
        Assert.Throws<InvalidOperationException>(() => MessageBus.Broadcast("kept", "three"));
    }
}

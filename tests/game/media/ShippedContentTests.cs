namespace Tideward.Tests.Media;

public sealed class ShippedContentTests : GameTest
{
    [Fact]
    public void A_damaged_list_of_bundles_is_installed_again()
    {
        ShippedContent.Install();
        var list = ContentFolder.Download.PathOf(ContentFolder.ManifestName(ContentFolder.Packaged.Version!.Value));
        var whole = File.ReadAllBytes(list);
        File.WriteAllBytes(list, whole[..(whole.Length / 2)]);

        ShippedContent.Install();
        Assert.Equal(whole, File.ReadAllBytes(list));
    }
}

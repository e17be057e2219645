namespace Tideward.Account;

/// <summary>The resources beyond the base set, which a player fetches once she has begun.</summary>
public static class ExtraContent
{
    extension(AssetBundleManager bundles)
    {
        /// <returns>Whether the player is being offered the resources beyond the base set.</returns>
        public bool NeedDownExpandResource()
        {
            if (AssetBundleManager.assetMode != PackageAssetMode.ByModule || bundles.HasExpandResources()
                || DataCenter.Data.Stages.GetValueOrDefault(DataTools.FirstStage) is not { CompleteCount: > 0 })
                return false;
            ContentAlert.Show(
                ContentAlert.ExtraResources, button: ContentAlert.DownloadButton, confirmed: bundles.StartLoadExpandResources);
            return true;
        }

        public void StartLoadExpandResources() => LoadingPage.Download(ServerManager.versionRsp!);
    }
}

namespace Tideward.Media;

/// <summary>How much of the content a build carries in its package.</summary>
public enum PackageAssetMode
{
    AllInPackage,
    PartInPackage,

    /// <summary>A base set; the rest is offered after the first stage.</summary>
    ByModule,
    AllOnServer,
}

/// <summary>Whether content ships with the program or comes from the server.</summary>
public enum StorageType
{
    InPackage,
    OnServer,
    ByModule,
}

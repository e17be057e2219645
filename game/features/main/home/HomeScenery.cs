namespace Tideward.Features.Main;

/// <summary>Shows a background of the home page: a biome in the open, a room, or a picture that fills the page.</summary>
public sealed class HomeScenery : Component
{
    private const string DefaultBiome = "wasteland";

    [Part] private Vista vista = null!;
    [Part] private Node outdoors = null!, cg_bgParent = null!;

    private string? picture;

    /// <summary>The ids 0 and 1 stand for the one that everybody starts with.</summary>
    public static BackGroundData? InUse =>
        DatasManager.TryGet1<BackGroundData>(DataCenter.Data.User.BgId is > 1 and var id ? id : DataTools.GetSystemId("初始背景ID"));

    public BackGroundType Kind { get; private set; }

    /// <summary>Without a row, or without a resource in it, this shows where the player last fought.</summary>
    public void Show(BackGroundData? row)
    {
        var isPicture = row is { BackGroundType: BackGroundType.CG or BackGroundType.StaticBridge }
            && Game.HasResource(row.BackGroundRes);
        Kind = isPicture ? row!.BackGroundType : BackGroundType.Background;
        outdoors.Active = !isPicture;
        ShowPicture(isPicture ? row!.BackGroundRes : null);
        if (isPicture)
            return;

        var lastStage = DatasManager.TryGet1<StageData>(DataCenter.Data.User.LastStageId);
        string?[] biomes = [row?.BackGroundRes, DatasManager.TryGet1<AreaData>(lastStage?.AreaID ?? 0)?.ChapterScene];
        vista.Biome = biomes.FirstOrDefault(biome => Game.HasResource($"{biome}_sky")) ?? DefaultBiome;
    }

    private void ShowPicture(string? template)
    {
        if (template == picture)
            return;
        picture = template;
        cg_bgParent.DestroyChildren();
        if (template is not null)
            Game.Load<Template>(template)?.Spawn(cg_bgParent);
    }
}

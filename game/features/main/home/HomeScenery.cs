namespace Tideward.Features.Main;

/// <summary>Shows a background of the home page: a biome in the open, a room, or a picture that fills the page.</summary>
public sealed class HomeScenery : Component
{
    private const string DefaultBiome = "wasteland";

    /// <summary>Where the harbour stands from the last scene of the story on.</summary>
    private const string Shore = "shore";

    private const float WalkSeconds = 0.7f, Steps = 4, StepHeight = 5;

    /// <summary>The harbour, when it stands beside the console.</summary>
    private static readonly (Vector2 At, float Scale) Near = (new(-296, -120), 0.385f);

    [Part] private Vista vista = null!;
    [Part] private Node outdoors = null!, tide = null!, cg_bgParent = null!;

    [Part("outdoors/Harbour", Optional = true)] private Box? harbour = null;
    [Part("outdoors/Harbour/Surf", Optional = true)] private Node? surf = null;
    [Part("outdoors/Harbour/Seasons", Optional = true)] private HomeSeasons? seasons = null;
    [Part("outdoors/Harbour/Crew", Optional = true)] private HarbourCrew? crew = null;

    private BackGroundData? shown;
    private string? picture;
    private (Vector2 At, float Scale) far;

    /// <summary>The harbour needs open land to stand on, so a picture or a room is put away meanwhile.</summary>
    private bool isHarbourNear;

    /// <summary>The ids 0 and 1 stand for the one that everybody starts with.</summary>
    public static BackGroundData? InUse =>
        DatasManager.TryGet1<BackGroundData>(DataCenter.Data.User.BgId is > 1 and var id ? id : DataTools.GetSystemId("初始背景ID"));

    public BackGroundType Kind { get; private set; }

    /// <summary>
    /// Without a row, or without a resource in it, this shows where the harbour stands: where the player last fought, and at the
    /// sea once the story has led there. A picture that she has chosen herself stays.
    /// </summary>
    public void Show(BackGroundData? row)
    {
        var isPicture = row is { BackGroundType: BackGroundType.CG or BackGroundType.StaticBridge }
            && Game.HasResource(row.BackGroundRes);
        shown = row;
        Kind = isPicture ? row!.BackGroundType : BackGroundType.Background;
        outdoors.Active = !isPicture || isHarbourNear;
        ShowPicture(outdoors.Active ? null : row!.BackGroundRes);
        if (!outdoors.Active)
            return;

        string?[] biomes = [row?.BackGroundRes, WhereItStands()];
        vista.Biome = biomes.FirstOrDefault(biome => Game.HasResource($"{biome}_sky")) ?? DefaultBiome;
        tide.Active = vista.Biome == Shore;
        surf?.Active = tide.Active;
        seasons?.Refresh();
        crew?.Refresh();
    }

    /// <summary>The harbour walks up to the player, or back to its place.</summary>
    public void BringHarbour(bool near)
    {
        if (harbour is null)
            return;
        isHarbourNear = near;
        Show(shown);
        if (far.Scale == 0)
            far = (harbour.At, harbour.Node.LocalScale.X);
        var (from, to) = ((harbour.At, Scale: harbour.Node.LocalScale.X), near ? Near : far);
        Tweens.StopAll(harbour);
        surf?.Active = tide.Active && !near;
        Tween.To(0, 1, WalkSeconds, way =>
        {
            harbour.At = Vector2.Lerp(from.At, to.At, way)
                + Vector2.UnitY * MathF.Abs(MathF.Sin(way * MathF.PI * Steps)) * StepHeight;
            harbour.Node.LocalScale = new Vector3(Maths.Lerp(from.Scale, to.Scale, way));
        }).On(harbour).Eased(Ease.InOutCubic).InRealTime();
    }

    private static string? WhereItStands() => DataTools.IsStoryOver
        ? Shore
        : DatasManager.TryGet1<AreaData>(DatasManager.TryGet1<StageData>(DataCenter.Data.User.LastStageId)?.AreaID ?? 0)?.ChapterScene;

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

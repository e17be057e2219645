namespace Tideward.Battles.Weapons;

/// <summary>A piece with a template of its own, which has one child for each layer, named after its clip type.</summary>
public sealed class MultiMovieEquip : UnitEquip
{
    protected override void AddMovieClips(EquipInfo info)
    {
        var found = new List<SpineMovieClip>();
        foreach (var (clipType, clipInfo) in info.clipInfos)
        {
            if (Node.Find(clipType.ToString()) is not { } layer)
            {
                Log.Error($"The template {info.prefab} of equipment row {info.ID} has no child {clipType}.");
                continue;
            }

            var movie = layer.GetOrAdd<SpineMovieClip>();
            movie.info = clipInfo;
            if (clipInfo.parentType != ClipType.None)
                movie.CreateFollowComponent(layer);

            movie.type = clipType;
            movie.extraSortingOrder = clipInfo.orderInLayer;
            movie.visible = clipInfo.visible;
            found.Add(movie);
        }

        movies = [.. found];
    }
}

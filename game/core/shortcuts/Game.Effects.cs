namespace Tideward.Core;

// Display effects, in a battle and in the pages that show a mecha.
public sealed partial class Game
{
    public static void CreateDisplayEffect(EffectCreation creation) => EffectManager.Instance.CreateEffect(creation);

    public static void CreateDisplayEffectAtBone(BoneEffectCreation creation) =>
        EffectManager.Instance.CreateEffectAtBone(creation);
}

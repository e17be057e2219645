using Tideward.Map;

namespace Tideward.Features.Chapters;

/// <summary>The way into a battle. It outlives pages and the battle: run it on <see cref="Game.instance"/>.</summary>
public static class BattleStart
{
    extension(Battle)
    {
        /// <summary>
        /// Asks the server for the sortie and opens its battle. Of a refusal the connection tells the player, unless
        /// <paramref name="refused"/> does.
        /// </summary>
        public static IEnumerator<Wait> StartBattle(Sortie sortie, Action? refused = null)
        {
            Battle.coming = sortie;
            try
            {
                if (sortie is { DecidesStage: true, IsReported: true })
                {
                    bool? goes = null;
                    HeldRun.AskBefore(sortie.Stage, () => goes = true, stay: () => goes = false);
                    yield return Wait.Until(() => goes is not null);
                    if (goes == false)
                    {
                        refused?.Invoke();
                        yield break;
                    }

                    yield return Wait.For(ClientData.ExitStage());
                }

                if (sortie.LineUp() is [var first, ..])
                    Game.TryPlayVoice(first.girlID, (int)VoiceInner._moveout);
                if (sortie.Begin() is { } request)
                {
                    request.failAction = _ => refused?.Invoke();
                    yield return request;
                    if (!request.IsSuccess())
                        yield break;
                    if (sortie.DecidesStage)
                    {
                        Analytics.MissionBegun($"{sortie.Stage.ID}");
                        UntoldStory.Expect(sortie.Stage);
                    }
                }

                MenuBar.SetEnabled(false);
                yield return Wait.For(Battle.Open(sortie));
            }
            finally
            {
                Battle.coming = null;
            }
        }
    }
}

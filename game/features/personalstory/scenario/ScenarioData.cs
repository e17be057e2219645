namespace Tideward.Features.PersonalStory;

/// <summary>The graph of a part of a personal story: what is told and fought, and what follows it. Node 0 is the first.</summary>
public sealed class ScenarioData : BaseData
{
    public List<Node> Nodes = [];

    /// <summary>Null where the story ends.</summary>
    public Node? After(Node node, int contrast)
    {
        var way = node.transitions.Find(each => each.contrast == contrast)
            ?? node.transitions.FindLast(each => each.contrast == 0);
        return way is null ? null : Nodes.ElementAtOrDefault(way.target);
    }

    /// <summary>What is told on one way through it.</summary>
    /// <param name="contrast">Null for a player whose way is not known: she has missed nothing.</param>
    public IEnumerable<Dialog> ScenesOn(int? contrast)
    {
        for (var node = Nodes.FirstOrDefault(); node is not null; node = After(node, contrast ?? BestWay(node)))
        {
            if (node is Dialog scene)
                yield return scene;
        }

        static int BestWay(Node node) => node.transitions.Find(way => way.contrast != 0)?.contrast ?? 0;
    }

    public abstract class Node
    {
        public List<Transition> transitions = [];
    }

    /// <summary>A script is told.</summary>
    public sealed class Dialog : Node
    {
        [RefersTo(typeof(DialogActionDatas))] public int dialogIndex;
    }

    /// <summary>A stage is fought, on its map if it has one.</summary>
    public sealed class Stage : Node
    {
        [RefersTo(typeof(StageData))] public int stageIndex;
    }

    public sealed class Transition
    {
        /// <summary>The branch value with which this way is taken; 0 for the one that is taken with any other.</summary>
        public int contrast;

        /// <summary>The place of the next node in <see cref="Nodes"/>.</summary>
        public int target;
    }
}

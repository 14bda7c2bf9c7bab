namespace BrindleCove.Framework.Core.Collections;

/// <summary>Named things that lead to each other, and the question whether they go in circles.</summary>
public sealed class DirectedGraph
{
    private readonly Dictionary<string, List<string>> _adjacentDic = [];

    public void AddEdge(string v, string w)
    {
        _adjacentDic.GetOrCreate(v).Add(w);
        _adjacentDic.GetOrCreate(w);
    }

    /// <summary>The first circle found, from a name back to itself; none if there is none.</summary>
    public List<string>? CheckCycles()
    {
        var visited = new HashSet<string>();
        var path = new List<string>();
        foreach (var vertex in _adjacentDic.Keys)
            if (!visited.Contains(vertex) && HasCycle(vertex, visited, path)) return path[path.IndexOf(path[^1])..];
        return null;
    }

    private bool HasCycle(string vertex, HashSet<string> visited, List<string> path)
    {
        visited.Add(vertex);
        path.Add(vertex);
        foreach (var successor in _adjacentDic[vertex])
        {
            if (path.Contains(successor))
            {
                path.Add(successor);
                return true;
            }
            if (!visited.Contains(successor) && HasCycle(successor, visited, path)) return true;
        }
        path.RemoveAt(path.Count - 1);
        return false;
    }
}

using System.Numerics;

namespace AV.Q4.Client.Core.Combat;

/// <summary>Finds who stands near a point without asking everybody. Heights count for distances, not for cells.</summary>
public sealed class SpatialGrid(float cellSize) : ISpatialGrid
{
    private readonly Dictionary<(int X, int Z), List<ICombatCharacter>> m_grid = [];
    private readonly Dictionary<ICombatCharacter, (int X, int Z)> m_characterToCell = [];

    public void Add(ICombatCharacter character)
    {
        var cell = GetCell(character.pos);
        if (!m_grid.TryGetValue(cell, out var members)) m_grid[cell] = members = [];
        m_characterToCell[character] = cell;
        members.Add(character);
    }

    public void Remove(ICombatCharacter character)
    {
        if (m_characterToCell.Remove(character, out var cell)) m_grid[cell].Remove(character);
    }

    /// <summary>Files a character anew who has left his cell.</summary>
    public void UpdatePosition(ICombatCharacter character)
    {
        if (m_characterToCell[character] == GetCell(character.pos)) return;
        Remove(character);
        Add(character);
    }

    public void Clear()
    {
        m_grid.Clear();
        m_characterToCell.Clear();
    }

    /// <summary>The order is always the same for the same places: of those equally near, searches take the first.</summary>
    public void QueryNear(Vector3 position, float radius, List<ICombatCharacter> result)
    {
        result.Clear();
        var center = GetCell(position);
        var reach = (int)MathF.Ceiling(radius / cellSize);
        for (var x = -reach; x <= reach; x++)
        {
            for (var z = -reach; z <= reach; z++)
            {
                if (!m_grid.TryGetValue((center.X + x, center.Z + z), out var members)) continue;
                foreach (var member in members)
                {
                    if (Vector3.DistanceSquared(member.pos, position) <= radius * radius) result.Add(member);
                }
            }
        }
    }

    private (int X, int Z) GetCell(Vector3 position) =>
        ((int)MathF.Floor(position.X / cellSize), (int)MathF.Floor(position.Z / cellSize));
}

using System.Numerics;

namespace Quarry.Engine;

/// <summary>Place, turn and size of an object within its parent. Left-handed: x right, y up, z forward.</summary>
public class Transform : Component
{
    private readonly List<Transform> m_children = [];
    private Vector3 m_localPosition;
    private Quaternion m_localRotation = Quaternion.Identity;
    private Vector3 m_localScale = Vector3.One;
    private Matrix4x4 m_world = Matrix4x4.Identity;
    private Quaternion m_worldRotation = Quaternion.Identity;
    private Vector3 m_worldScale = Vector3.One;
    private bool m_dirty = true;

    public Transform? Parent { get; private set; }

    public IReadOnlyList<Transform> Children => m_children;

    public Transform Root
    {
        get
        {
            var at = this;
            while (at.Parent != null) at = at.Parent;
            return at;
        }
    }

    /// <summary>Grows with every change of the world placement, so that others can tell that it moved.</summary>
    public int Version { get; private set; }

    public virtual Vector3 LocalPosition
    {
        get => m_localPosition;
        set
        {
            if (m_localPosition == value) return;
            m_localPosition = value;
            MarkMoved();
        }
    }

    public Quaternion LocalRotation
    {
        get => m_localRotation;
        set
        {
            if (m_localRotation == value) return;
            m_localRotation = value;
            MarkMoved();
        }
    }

    public Vector3 LocalScale
    {
        get => m_localScale;
        set
        {
            if (m_localScale == value) return;
            m_localScale = value;
            MarkMoved();
        }
    }

    public Vector3 Position
    {
        get => WorldMatrix.Translation;
        set => LocalPosition = Parent == null ? value : Parent.InverseTransformPoint(value);
    }

    public Quaternion Rotation
    {
        get
        {
            Refresh();
            return m_worldRotation;
        }
        set => LocalRotation = Parent == null ? value : Quaternion.Normalize(Quaternion.Inverse(Parent.Rotation) * value);
    }

    /// <summary>Local scales multiplied from the root down; exact as long as no parent is both turned and stretched.</summary>
    public Vector3 WorldScale
    {
        get
        {
            Refresh();
            return m_worldScale;
        }
    }

    /// <summary>Pitch, yaw and roll in degrees, 0 to 360; applied as roll, then pitch, then yaw.</summary>
    public Vector3 EulerAngles
    {
        get => Rotation.ToEuler();
        set => Rotation = Rotations.Euler(value);
    }

    public Vector3 LocalEulerAngles
    {
        get => LocalRotation.ToEuler();
        set => LocalRotation = Rotations.Euler(value);
    }

    public Vector3 Forward => Vector3.Transform(Vector3.UnitZ, Rotation);

    public Vector3 Right => Vector3.Transform(Vector3.UnitX, Rotation);

    public Vector3 Up => Vector3.Transform(Vector3.UnitY, Rotation);

    /// <summary>Row vectors, as everywhere in System.Numerics: world = local × <c>WorldMatrix</c>.</summary>
    public Matrix4x4 WorldMatrix
    {
        get
        {
            Refresh();
            return m_world;
        }
    }

    public int SiblingIndex
    {
        get => Siblings?.IndexOf(this) ?? 0;
        set
        {
            if (Parent == null)
            {
                Object.RootScene?.MoveRoot(Object, value);
                return;
            }
            Parent.m_children.Remove(this);
            Parent.m_children.Insert(Math.Clamp(value, 0, Parent.m_children.Count), this);
            Parent.OnChildrenChanged();
        }
    }

    private List<Transform>? Siblings => Parent?.m_children;

    public void SetPositionAndRotation(Vector3 position, Quaternion rotation)
    {
        Position = position;
        Rotation = rotation;
    }

    public Vector3 TransformPoint(Vector3 point) => Vector3.Transform(point, WorldMatrix);

    public Vector3 TransformDirection(Vector3 direction) => Vector3.Transform(direction, Rotation);

    public Vector3 InverseTransformDirection(Vector3 direction) => Vector3.Transform(direction, Quaternion.Inverse(Rotation));

    public Vector3 InverseTransformPoint(Vector3 point)
    {
        // A scale of zero is legal (it hides things) and has no inverse.
        return Matrix4x4.Invert(WorldMatrix, out var inverse) ? Vector3.Transform(point, inverse) : Vector3.Zero;
    }

    /// <summary>Whether it is that one, or anywhere below it.</summary>
    public bool IsWithin(Transform? other)
    {
        var at = this;
        while (at != null && at != other) at = at.Parent;
        return at != null;
    }

    /// <summary>Hangs this object below another one (or makes it a root), as the last child.</summary>
    /// <param name="keepWorld">Keeps the place in the world; otherwise the local values stay as they are.</param>
    public void SetParent(Transform? parent, bool keepWorld = true)
    {
        if (parent == Parent && (parent != null || Object.RootScene != null)) return;
        if (parent?.IsWithin(this) == true) throw new InvalidOperationException($"{Object.Path} can't hang below itself.");
        var (position, rotation, scale) = keepWorld ? (Position, Rotation, WorldScale) : default;
        Detach();
        Parent = parent;
        if (parent != null)
        {
            parent.m_children.Add(this);
            parent.OnChildrenChanged();
        }
        else
        {
            Scenes.Active.Attach(Object);
        }
        OnParentChanged();
        MarkMoved();
        if (keepWorld)
        {
            Position = position;
            Rotation = rotation;
            LocalScale = parent == null ? scale : scale.DividedBy(parent.WorldScale);
        }
        Object.RefreshActive();
    }

    /// <summary>Takes the object out of its parent's or scene's list.</summary>
    internal void Detach()
    {
        if (Parent != null)
        {
            Parent.m_children.Remove(this);
            Parent.OnChildrenChanged();
        }
        Object.RootScene?.Detach(Object);
    }

    /// <summary>An empty transform of the same kind, for clones.</summary>
    internal virtual Transform CreateSame() => new();

    internal virtual void CopyPlacement(Transform from)
    {
        LocalPosition = from.LocalPosition;
        LocalRotation = from.LocalRotation;
        LocalScale = from.LocalScale;
    }

    /// <summary>Called when a child came, went or changed its place among its siblings.</summary>
    protected virtual void OnChildrenChanged() { }

    protected virtual void OnParentChanged() { }

    /// <summary>Called when the world placement of this object changed in any way.</summary>
    protected virtual void OnMoved() { }

    protected void MarkMoved()
    {
        Version++;
        m_dirty = true;
        OnMoved();
        foreach (var child in m_children) child.MarkMoved();
    }

    private void Refresh()
    {
        if (Ui.Layout.IsPending) Ui.Layout.Settle();
        if (!m_dirty) return;
        m_dirty = false;
        var local = Matrix4x4.CreateScale(m_localScale) * Matrix4x4.CreateFromQuaternion(m_localRotation);
        local.Translation = LocalPosition;
        if (Parent == null)
        {
            m_world = local;
            m_worldRotation = m_localRotation;
            m_worldScale = m_localScale;
        }
        else
        {
            m_world = local * Parent.WorldMatrix;
            m_worldRotation = Parent.m_worldRotation * m_localRotation;
            m_worldScale = Parent.m_worldScale * m_localScale;
        }
    }
}

/*
 * Three unrelated layout components. The grid fitter and the panel widener follow one pattern:
 * they compute a size when enabled, compute it again at every change event, and stop listening
 * when disabled. The last component only destroys its own object on waking.
 */
using System.Numerics;
using Quarry.Engine;
using Quarry.Engine.Ui;

namespace AV.Q4.Client.Core.UI.BaseComponents
{
    /// <summary>Shrinks the cells of the grid on its object until a whole row fits.</summary>
    public sealed class GridLayoutGroupElementsFitter : UiComponent
    {
        [Authored(Meaning = "The largest size of a cell")] private Vector2 m_baseCellSize;

        protected override void OnEnable()
        {
            Rect.SizeChanged += Fit;
            Fit();
        }

        protected override void OnDisable() => Rect.SizeChanged -= Fit;

        private void Fit()
        {
            // An unset base size would make the height below 0 / 0, and zero columns would divide
            // by zero too.
            if (m_baseCellSize == Vector2.Zero || GetComponent<Grid>() is not { Columns: > 0 } grid) return;
            // Only the gaps between columns count: 320 wide with 3 columns and a spacing of 10
            // gives (320 - 20) / 3 = 100.
            var width = (Rect.Width - grid.Spacing.X * (grid.Columns - 1)) / grid.Columns;
            // Keeps the proportions of the base cell, so 120x60 at width 100 becomes 100x50. The
            // Min below stops cells from growing past the base size.
            var size = new Vector2(width, m_baseCellSize.Y * width / m_baseCellSize.X);
            grid.Cell = Vector2.Min(size, m_baseCellSize);
        }
    }
}

namespace AV.Q4.Client.Core.UI
{
    /// <summary>Widens a panel on screens that are wider than 16:9.</summary>
    public sealed class AspectRatioWidthControl : Component
    {
        private const float MinAspectRatio = 1.7777778f;
        private const float MaxAspectRatio = 2.1629629f;
        private const float LimitAspectRatio = MaxAspectRatio - MinAspectRatio;

        [Authored] private RectTransform? m_rectTransform;
        [Authored(Meaning = "At 16:9 and below")] private float m_minWidth;
        [Authored(Meaning = "At 19.5:9 and above")] private float m_maxWidth;

        protected override void OnEnable()
        {
            Screen.Changed += Widen;
            Widen();
        }

        protected override void OnDisable() => Screen.Changed -= Widen;

        private void Widen()
        {
            if (m_rectTransform == null) return;
            // The cast avoids integer division. A 2000x1000 screen has a ratio of 2, so the share
            // is 0.222 / 0.385, about 0.58 of the way from the smallest to the largest width.
            var share = Math.Clamp(((float)Screen.Width / Screen.Height - MinAspectRatio) / LimitAspectRatio, 0, 1);
            m_rectTransform.SizeOffset += new Vector2(Scalars.Lerp(m_minWidth, m_maxWidth, share) - m_rectTransform.Width, 0);
        }
    }
}

namespace AV.Q4.Client.UI
{
    /// <summary>Removes its object at once, which is meant for the screens of phones only.</summary>
    public sealed class PhoneXCanvas : Component
    {
        protected override void OnWake() => Object.Destroy();
    }
}

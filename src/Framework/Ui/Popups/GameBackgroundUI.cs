namespace BrindleCove.Framework.Ui.Popups;

/// <summary>A still, blurred picture of the game behind windows. It fades in and out.</summary>
public sealed class GameBackgroundUI : Component
{
    private Material _material = null!; // made when the component is created
    private CancellationTokenSource? _showCts;
    private CancellationTokenSource? _hideCts;
    private Tweener? _showTween;
    private Tweener? _hideTween;
    private Guid _textureGuid;

    public Image RawImage = null!; // set by the template

    public bool AnyTweenPlaying() => _showTween is { IsPlaying: true } || _hideTween is { IsPlaying: true };
    public float GetShowAnimRemainingTime() => Remaining(_showTween);
    public float GetHideAnimRemainingTime() => Remaining(_hideTween);
    public float GetCurrentAlpha() => Tint.A;

    /// <summary>Names the picture that is shown; empty for one without a name.</summary>
    public Guid GetTextureGuid() => _textureGuid;

    /// <summary>The texture that is shown has another size now.</summary>
    public void FitTexture() => SetTexture(RawImage.Sprite?.Texture, _textureGuid);

    /// <summary>A fade that still runs ends here, as it does with every other show or hide.</summary>
    public void ShowImmediate(Texture texture)
    {
        CancelRunning();
        SetTexture(texture, Guid.Empty);
        SetAlpha(1);
        Object.SetActive(true);
    }

    /// <inheritdoc cref="ShowImmediate"/>
    public void HideImmediate()
    {
        CancelRunning();
        SetTexture(null, Guid.Empty);
        SetAlpha(0);
        Object.SetActive(false);
    }

    public Task ShowWithAnim(Texture texture, float seconds, float startingAlpha = 0) =>
        ShowWithAnim(texture, Guid.Empty, seconds, startingAlpha);

    /// <summary>Ends with the fade. Another show or hide cancels it.</summary>
    public Task ShowWithAnim(Texture texture, Guid textureGuid, float seconds, float startingAlpha = 0)
    {
        CancelRunning();
        SetTexture(texture, textureGuid);
        SetAlpha(startingAlpha);
        Object.SetActive(true);
        _showTween = FadeTo(1, seconds);
        return _showTween.Until((_showCts = new()).Token);
    }

    public Task HideWithAnim(Texture texture, float seconds) => HideWithAnim(texture, Guid.Empty, seconds);

    /// <inheritdoc cref="ShowWithAnim(Texture, Guid, float, float)"/>
    public Task HideWithAnim(Texture texture, Guid textureGuid, float seconds)
    {
        var isOnItsWay = AnyTweenPlaying(); // then it fades on from there
        CancelRunning();
        SetTexture(texture, textureGuid);
        if (!isOnItsWay) SetAlpha(1);
        _hideTween = FadeTo(0, seconds).OnComplete(() => Object.SetActive(false));
        return _hideTween.Until((_hideCts = new()).Token);
    }

    protected override void OnCreate()
    {
        _material = Material.Get("Blur").Copy();
        RawImage.Material = _material;
        Object.SetActive(false);
    }

    private static float Remaining(Tweener? tween) => tween is { IsPlaying: true } ? tween.Duration - tween.Elapsed : 0;

    private void CancelRunning()
    {
        _showCts?.Cancel();
        _hideCts?.Cancel();
    }

    private void SetTexture(Texture? texture, Guid guid)
    {
        _textureGuid = guid;
        RawImage.Sprite = texture == null ? null : Sprite.Of(texture);
    }

    private Color Tint => _material.GetColor(MaterialKeys.BlurTint);

    private void SetAlpha(float alpha) => _material.Set(MaterialKeys.BlurTint, Tint.WithAlpha(alpha));

    private Tweener FadeTo(float alpha, float seconds) =>
        _material.To(MaterialKeys.BlurTint, Tint.WithAlpha(alpha).ToVector(), seconds).Eased(Ease.OutCubic);
}

export interface CodeCameraProps {
  /** Called with the text of each code that is seen, many times a second. */
  onRead: (text: string) => void;
  isTorchOn: boolean;
}

export interface CameraAccess {
  /** False until the user has answered the request for permission. */
  isDecided: boolean;
  isGranted: boolean;
}
